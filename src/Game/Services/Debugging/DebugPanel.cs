using Dova.Engine;

namespace Dova.Debugging;

/// <summary>What the developers' panel holds, and whether it is open.</summary>
public static class DebugPanel
{
    /// <summary>The page with the log; all others are categories of options.</summary>
    public const string Console = "Console";

    static readonly List<object> Containers = [];

    static DebugPanel() => App.Resetting += () =>
    {
        Containers.Clear();
        Changed = null;
        (IsShown, Page, EntryCode) = (false, Console, null);
    };

    /// <summary>It has opened or closed, or has something else to show.</summary>
    public static event Action? Changed;

    public static bool IsShown { get; private set; }

    public static string Page { get; private set; } = Console;

    /// <summary>Four digits that it asks for before it shows anything; none once they were given.</summary>
    public static Func<string>? EntryCode { get; set; }

    public static IEnumerable<DebugOption> Options => Containers.SelectMany(DebugOption.AllOf);

    /// <param name="container">An object whose members are options, or a list of <see cref="DebugOption"/>.</param>
    public static void AddOptionContainer(object container)
    {
        Containers.Add(container);
        Changed?.Invoke();
    }

    public static void RemoveOptionContainer(object container)
    {
        Containers.Remove(container);
        Changed?.Invoke();
    }

    /// <param name="page">The one that was shown last, when left out.</param>
    public static void Show(string? page = null)
    {
        (IsShown, Page) = (true, page ?? Page);
        Changed?.Invoke();
    }

    public static void Hide()
    {
        IsShown = false;
        Changed?.Invoke();
    }
}
