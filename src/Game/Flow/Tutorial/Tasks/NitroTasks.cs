/*
 * Gives tutorial flows their hold on the player's nitro: actions add charge, stop nitro or unlock
 * it, and conditions ask for its state anew at each check. Charge and boost go through
 * PlayerCarNitroProvider, while the unlocking is a value of NitroDataManager. These tasks have no
 * Undo, so their effects stay when a flow fails.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Flows;
using Dova.Engine.Injection;

namespace Dova.Tutorial.Actions;

public sealed class AddNitroCharge(Parameter<float> charge) : InstantAction
{
    [Inject] readonly PlayerCarNitroProvider nitro = null!;

    public override string Info => "Add nitro charge";

    protected override void Do() => nitro.TryAddCharge(Read(charge));
}

public sealed class StopNitroAction : InstantAction
{
    [Inject] readonly PlayerCarNitroProvider nitro = null!;

    public override string Info => "Stop Nitro";

    protected override void Do() => nitro.TryStop();
}

public sealed class UnlockNitro : InstantAction
{
    [Inject] readonly NitroDataManager nitro = null!;

    public override string Info => "Unlock nitro";

    protected override void Do()
    {
        Log.Info("!!! UnlockNitro");
        nitro.IsAvailable.Value = true;
    }
}

/// <summary>
/// Holds the injected provider for the conditions below, which only add their check. Injection
/// fills it after construction, so a constructor mustn't read it.
/// </summary>
public abstract class NitroCondition : ConditionTask
{
    [Inject] readonly PlayerCarNitroProvider nitro = null!;

    protected PlayerCarNitroProvider Nitro => nitro;
}

public sealed class NitroIsActive : NitroCondition
{
    protected override bool OnCheck() => Nitro.CheckBoosting();
}

public sealed class NitroIsFull : NitroCondition
{
    protected override bool OnCheck() => Nitro.CheckFull();
}

/// <param name="chargePercent">A part of the full charge, 0 to 1, that must be exceeded.</param>
public sealed class NitroThreshold(Parameter<float> chargePercent) : NitroCondition
{
    public override string Info => $"Nitro charge is {chargePercent} %";

    /// <summary>
    /// Strictly greater: at 0.5 a charge of exactly 0.5 doesn't pass yet. A threshold of 1 can't be
    /// exceeded by a charge within 0 to 1; NitroIsFull asks for the full charge.
    /// </summary>
    protected override bool OnCheck() => Nitro.GetNormalizedCharge() > Read(chargePercent);
}
