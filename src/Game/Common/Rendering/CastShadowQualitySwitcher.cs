using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Helpers;

/// <summary>The meshes at and below its object cast shadows only at some levels of quality.</summary>
public sealed class CastShadowQualitySwitcher : Component
{
    public int[] activeQualityLevels = [];
    public bool updateCastersOnEnable;

    readonly Dictionary<Renderer, (ShadowCasting Shadows, bool IsShown)> casters = [];

    /// <summary>Looks for the meshes anew.</summary>
    public void UpdateCasters()
    {
        // Or those that are known already would be remembered as they are at a low quality.
        Apply(castsShadows: true);
        casters.Clear();
        foreach (var renderer in Owner.GetComponentsInChildren<Renderer>(includeInactive: true))
            if (renderer is MeshRenderer or SkinnedMeshRenderer)
                casters[renderer] = (renderer.Shadows, renderer.Enabled);
        OnLevelChanged(Quality.Level, Quality.Level);
    }

    protected override void OnEnable()
    {
        if (updateCastersOnEnable)
            UpdateCasters();
        else
            OnLevelChanged(Quality.Level, Quality.Level);
        Quality.LevelChanged += OnLevelChanged;
    }

    protected override void OnDisable() => Quality.LevelChanged -= OnLevelChanged;

    void OnLevelChanged(int previous, int level)
    {
        foreach (var renderer in casters.Keys)
            if (!renderer.IsAlive())
                Log.Error("Shadow caster is null!", this);
        Apply(activeQualityLevels.AsSpan().Contains(level));
    }

    void Apply(bool castsShadows)
    {
        foreach (var (renderer, original) in casters)
        {
            if (!renderer.IsAlive())
                continue;
            // A stand-in that only casts would come into sight if it were told not to.
            if (original.Shadows == ShadowCasting.ShadowsOnly)
                renderer.Enabled = castsShadows && original.IsShown;
            else
                renderer.Shadows = castsShadows ? original.Shadows : ShadowCasting.Off;
        }
    }
}
