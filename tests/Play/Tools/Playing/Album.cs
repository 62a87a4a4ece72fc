using Dova.Engine;
using Dova.UI;
using Panto;

namespace Dova.Play.Playing;

/// <summary>Notes every view that comes before the player, and with a film keeps a picture of its first showing.</summary>
sealed class Album(Film? film)
{
    /// <summary>What goes away quickly is pictured at the first look, the rest again when it has come to rest.</summary>
    const int FramesBetweenLooks = 12, LooksToRest = 6;

    readonly Dictionary<Type, int> looks = [];
    readonly Dictionary<Type, int> firstShown = [];
    readonly Dictionary<Type, long> firstFrames = [];

    public static IEnumerable<Type> AllViews => typeof(ViewTemplateAttribute).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IView)));

    /// <summary>The races that the player has finished.</summary>
    public int Races { get; set; }

    /// <summary>After how many races each view came first.</summary>
    public IReadOnlyDictionary<Type, int> FirstShown => firstShown;

    /// <summary>True until the window has been there long enough to be read.</summary>
    public bool IsNew(IWindow? window) => window != null && looks.GetValueOrDefault(window.GetType()) <= LooksToRest;

    /// <summary>To be called before each start of the game.</summary>
    public void Open() => FrameLoop.Add(FramePhase.Events, Look);

    void Look()
    {
        if (Time.FrameCount % FramesBetweenLooks != 0 || Scenes.FindComponent<UIFrame>() is not { } frame)
            return;
        string? due = null;
        foreach (var view in frame.Owner.GetComponentsInChildren<IView>())
        {
            if (view is IWindow && view != frame.CurrentWindow)
                continue;
            var type = view.GetType();
            firstShown.TryAdd(type, Races);
            firstFrames.TryAdd(type, Time.FrameCount);
            looks[type] = looks.GetValueOrDefault(type) + 1;
            var hasStayed = Time.FrameCount - firstFrames[type] == (looks[type] - 1) * FramesBetweenLooks;
            if (looks[type] is 1 or LooksToRest && hasStayed && (due == null || view is IWindow))
                due = $"{firstShown[type]:000}-{type.Name}";
        }
        if (due != null)
            film?.SaveNext(due);
    }
}
