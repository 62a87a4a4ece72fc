using Dova.Engine;

namespace Dova.Debugging;

/// <summary>The developers' panel and the sets of options in it.</summary>
public static class DebugPanel
{
    static readonly List<object> Containers = [];

    static DebugPanel() => App.Resetting += Containers.Clear;

    public static bool IsShown { get; private set; }

    public static void AddOptionContainer(object container) => Containers.Add(container);

    public static void RemoveOptionContainer(object container) => Containers.Remove(container);

    public static void Hide() => IsShown = false;
}
