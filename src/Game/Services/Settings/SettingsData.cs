/*
 * Holds the settings as observable variables and moves them to and from the save. SettingsConfig
 * supplies the bounds of the render scale, which Load applies to what was stored. Save writes the
 * raw values and marks the record valid, without which the next Load would skip it.
 */
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Persistence;
using Vell;

namespace Dova.Settings;

public sealed class SettingsConfig : Asset
{
    public float MinRenderScale = 0.4f;
    public float MaxRenderScale = 1;
}

/// <summary>What the player has set. The <see cref="SettingsController"/> applies each change.</summary>
public sealed class SettingsData(SettingsConfig config) : ISavable
{
    public ObservableVariable<float> RenderScale { get; } = new(1);
    public ObservableVariable<bool> IsSoundsEnabled { get; } = new(true);
    public ObservableVariable<bool> IsMusicEnabled { get; } = new(true);
    public ObservableVariable<bool> IsHapticEnabled { get; } = new();
    public ObservableVariable<float> MinRenderScale { get; } = new(config.MinRenderScale);
    public ObservableVariable<float> MaxRenderScale { get; } = new(config.MaxRenderScale);
    public ObservableVariable<int> QualityLevel { get; } = new(2);
    public ObservableVariable<bool> IsHapticSupported { get; } = new(false);

    public void Load(SaveData saveData)
    {
        var saved = saveData.Settings;
        // A record that was never saved would otherwise switch sound and music off and set quality
        // to 0.
        if (!saved.IsValid)
            return;
        // NaN would pass through Min and Max, so it is caught first. With bounds 0.4 and 1, a
        // stored 0.2 becomes 0.4 and 1.5 becomes 1.
        RenderScale.Value = float.IsNaN(saved.RenderScale) ? MaxRenderScale : Math.Min(Math.Max(saved.RenderScale, MinRenderScale), MaxRenderScale);
        IsSoundsEnabled.Value = saved.IsSoundsEnabled;
        IsMusicEnabled.Value = saved.IsMusicEnabled;
        IsHapticEnabled.Value = saved.IsHapticEnabled;
        // A stored level beyond those that exist falls to the last one, and a negative one to 0.
        QualityLevel.Value = Math.Clamp(saved.QualityLevel, 0, Quality.LevelCount - 1);
    }

    public void Save(ref SaveData saveData)
    {
        // Only these fields are written, so Locale and IsBenchmarkPerformed keep what the record
        // already held.
        saveData.Settings.RenderScale = RenderScale;
        saveData.Settings.IsSoundsEnabled = IsSoundsEnabled;
        saveData.Settings.IsMusicEnabled = IsMusicEnabled;
        saveData.Settings.IsHapticEnabled = IsHapticEnabled;
        saveData.Settings.QualityLevel = QualityLevel;
        saveData.Settings.IsValid = true;
    }
}
