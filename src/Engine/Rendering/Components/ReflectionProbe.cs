namespace Dova.Engine.Rendering;

/// <summary>
/// Photographs everything static around its place once, for surfaces to mirror. Without one they mirror the sky alone. Set it in the
/// middle of where the game takes place.
/// </summary>
public sealed class ReflectionProbe : Component
{
    /// <summary>The last one that was switched on.</summary>
    internal static ReflectionProbe? Current => RenderWorld.Probes.Count > 0 ? RenderWorld.Probes[^1] : null;

    internal bool IsStale { get; set; }

    protected internal override void OnEnable()
    {
        IsStale = true;
        RenderWorld.Probes.Add(this);
    }

    protected internal override void OnDisable() => RenderWorld.Probes.Remove(this);
}
