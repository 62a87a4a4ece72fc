using Dova.Engine;
using Dova.Persistence;

namespace Dova.Localization;

/// <summary>The language of the game's texts: remembered in the save, and in the preferences for the start before it.</summary>
public sealed class LocalizationManager(string startupPrefsLocaleKey) : ISavable
{
    const string DefaultLocale = "en";

    string locale = Preferences.GetString(startupPrefsLocaleKey, DefaultLocale);

    /// <summary>Done when texts can be shown.</summary>
    public Task WaitForInitialization() => Task.CompletedTask;

    public void ChangeLocale(string? localeCode)
    {
        locale = string.IsNullOrEmpty(localeCode) ? DefaultLocale : localeCode;
        Remember();
    }

    public void Load(SaveData saveData)
    {
        if (!string.IsNullOrEmpty(saveData.Settings.Locale))
            ChangeLocale(saveData.Settings.Locale);
    }

    public void Save(ref SaveData saveData)
    {
        saveData.Settings.Locale = locale;
        Remember();
    }

    void Remember()
    {
        Preferences.SetString(startupPrefsLocaleKey, locale);
        Preferences.Flush();
    }
}
