using Dova.Engine;
using Dova.Engine.Windowing;
using Dova.Localization;

namespace Dova.EntryPoint;

/// <summary>Tells the player in his language why the game can't start or go on, also where nothing of it runs yet.</summary>
public static class LastWords
{
    /// <summary>Goes by itself when the other copy has ended, for then it would mislead.</summary>
    public static void OfSecondCopy(OnlyCopy copy)
    {
        new Thread(() =>
        {
            copy.AwaitOther();
            WindowException.Hide();
        }) { IsBackground = true }.Start();
        Show("failed.second-copy", "");
    }

    public static void Of(Exception fault) => Show((fault as WindowException)?.Fault switch
    {
        WindowFault.NoWindow => "failed.no-window",
        WindowFault.OldGraphics => "failed.old-graphics",
        _ => "failed.error",
    }, fault.GetBaseException().Message);

    /// <summary>The detail is for whoever has to mend it, and all that is left when the tables are what is missing.</summary>
    internal static string Say(string key, string detail) => !Strings.Has(key) ? detail
        : detail.Length == 0 ? Strings.Get(key) : $"{Strings.Get(key)}\n\n{detail}";

    static void Show(string key, string detail)
    {
        SystemLanguages.AskSystem();
        _ = new LocalizationManager(GameScope.LocaleKey);
        WindowException.Show("Dova", Say(key, detail));
    }
}
