using Dova.Engine;
using Dova.VFX;

namespace Dova.Core.Cars;

/// <summary>An effect that a rival in the distance does without.</summary>
public interface ICullableVehicleVFX
{
    void Cull(bool cull);
}

/// <summary>Switches its own object.</summary>
public sealed class VehicleVFXSceneObjectCulling : Component, ICullableVehicleVFX
{
    public void Cull(bool cull) => Owner.SetActive(!cull);
}

/// <summary>Switches what a wheel leaves behind.</summary>
public sealed class WheelEffectCulling : Component, ICullableVehicleVFX
{
    public WheelEffects wheelEffects = null!;

    public void Cull(bool cull) => wheelEffects.Enabled = !cull;
}
