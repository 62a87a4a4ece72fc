/*
 * Shows and hides a subscene by switching its owner object on and off. LocationScene picks it by
 * the owner's name, compared exactly, so renaming the object breaks that match.
 */
using Dova.Engine;

namespace Dova.Subscenes;

/// <summary>A subscene that is its object.</summary>
public class BaseSubscene : Component, ISubscene
{
    [Authored] internal float fogDensity;
    [Authored] internal bool useSmoothLightningTransition;

    public float FogDensity => fogDensity;

    public bool UseSmoothLightningTransition => useSmoothLightningTransition;

    public string Name => Owner.Name;

    public virtual void Activate() => Owner.SetActive(true);

    public virtual void Deactivate() => Owner.SetActive(false);
}
