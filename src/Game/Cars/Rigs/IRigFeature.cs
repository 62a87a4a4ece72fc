namespace Dova.Core.Cars;

/// <summary>One thing that a vehicle or its rider does. The rig calls it.</summary>
public interface IRigFeature
{
    /// <summary>Once, before the rig is first switched on.</summary>
    void Initialize(RigContext context);

    /// <summary>In every frame in which the rig is active.</summary>
    void LateUpdate();

    void OnEnable();

    void OnDisable();

    /// <summary>The car was wrecked.</summary>
    void OnDamage(DamageData damageData);

    void OnRecover();

    /// <summary>The car has been set back onto the track.</summary>
    void ResetOnRespawn();
}
