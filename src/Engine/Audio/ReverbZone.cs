namespace Dova.Engine.Audio;

/// <summary>While it is enabled, everything in the world sounds as in a place of its preset. The last one enabled counts.</summary>
public sealed class ReverbZone : Component
{
    /// <summary>The kind of place; a change is blended in.</summary>
    public ReverbPreset Preset;

    protected internal override void OnEnable() => Sounds.Zones.Add(this);

    protected internal override void OnDisable() => Sounds.Zones.Remove(this);
}
