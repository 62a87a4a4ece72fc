using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Helpers;

/// <summary>Its object is active only at some levels of quality.</summary>
public sealed class SceneObjectQualitySwitcher : Component
{
    public int[] activeQualityLevels = [];

    // Not while enabled only: an object that it has switched off must be able to come back.
    protected override void OnCreate() => Quality.LevelChanged += OnLevelChanged;

    protected override void OnStart() => OnLevelChanged(Quality.Level, Quality.Level);

    protected override void OnDestroy() => Quality.LevelChanged -= OnLevelChanged;

    void OnLevelChanged(int previous, int level) => Owner.SetActive(activeQualityLevels.AsSpan().Contains(level));
}
