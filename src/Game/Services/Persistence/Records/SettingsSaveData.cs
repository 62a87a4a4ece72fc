/*
 * Keeps the player's settings; while IsValid is false, SettingsData ignores the record and keeps
 * its own defaults.
 */
namespace Dova.Settings;

public struct SettingsSaveData
{
    public bool IsSoundsEnabled;
    public bool IsMusicEnabled;
    public bool IsHapticEnabled;
    public float RenderScale;
    public bool IsValid;
    public string? Locale;
    public int QualityLevel;
    public bool IsBenchmarkPerformed;
}
