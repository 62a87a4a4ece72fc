namespace Dova.Subscenes;

/// <summary>One view of a location, such as the place in the garage where bikes are upgraded.</summary>
public interface ISubscene
{
    float FogDensity { get; }

    /// <summary>The fog changes over a while and not at once.</summary>
    bool UseSmoothLightningTransition { get; }

    string Name { get; }

    void Activate();

    void Deactivate();
}
