using System.ComponentModel;
using Dova.Debugging;
using Dova.Engine.Injection;
using Dova.Persistence;

namespace Dova.Localization;

/// <summary>Chooses the language in the developers' panel.</summary>
public sealed class LocalizationDebugOptions : DebugOptions
{
    [Inject] readonly LocalizationManager localizationManager = null!;
    [Inject] readonly PersistenceManager persistenceManager = null!;

    DropdownOptionData? localeOptions;

    /// <summary>Made when it is first shown: the names stand in the tables, which the start needn't all read.</summary>
    [Category("Localization")]
    public DropdownOptionData LocalizationList
    {
        get
        {
            var locales = localizationManager.AvailableLocales;
            if (localeOptions == null)
            {
                localeOptions = new([.. locales.Select(locale => locale.Name)]);
                localeOptions.SelectionChanged += HandleLocalizationChange;
            }
            if (locales.ToList().IndexOf(Strings.Selected) is >= 0 and var selected)
                localeOptions.SelectionIndex = selected;
            return localeOptions;
        }
    }

    void HandleLocalizationChange(int index)
    {
        localizationManager.ChangeLocale(localizationManager.AvailableLocales[index]);
        persistenceManager.Save();
        DebugPanel.Hide();
    }
}
