namespace Dova.Inputs;

/// <summary>Lets the player's bike accelerate without him.</summary>
public interface IAccelerationHoldInput
{
    void HoldAcceleration(object holder);

    void ReleaseAcceleration(object holder);
}
