using Dova.Engine;
using Dova.Persistence;

namespace Dova.Localization;

/// <summary>The language of the game's texts: remembered in the save, and in the preferences for the start before it.</summary>
public sealed class LocalizationManager : ISavable
{
    readonly string startupPrefsLocaleKey;

    /// <summary>Begins with the stored choice, else with a language of the system, else in English.</summary>
    public LocalizationManager(string startupPrefsLocaleKey)
    {
        this.startupPrefsLocaleKey = startupPrefsLocaleKey;
        var wishes = SystemLanguages.Codes.Prepend(Preferences.GetString(startupPrefsLocaleKey));
        Strings.Selected = wishes.Select(Strings.Find).FirstOrDefault(locale => locale != null) ?? Strings.Default;
    }

    public IReadOnlyList<Locale> AvailableLocales => Strings.Locales;

    /// <summary>Done when texts can be shown.</summary>
    public Task WaitForInitialization()
    {
        _ = Strings.Selected.Entries;
        return Task.CompletedTask;
    }

    public void ChangeLocale(Locale? locale)
    {
        Strings.Selected = locale ?? Strings.Default;
        Remember();
    }

    public void ChangeLocale(string? localeCode) => ChangeLocale(Strings.Find(localeCode));

    public void Load(SaveData saveData)
    {
        if (!string.IsNullOrEmpty(saveData.Settings.Locale))
            ChangeLocale(saveData.Settings.Locale);
    }

    public void Save(ref SaveData saveData)
    {
        saveData.Settings.Locale = Strings.Selected.Code;
        Remember();
    }

    void Remember()
    {
        Preferences.SetString(startupPrefsLocaleKey, Strings.Selected.Code);
        Preferences.Flush();
    }
}
