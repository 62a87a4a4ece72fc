using Dova.Engine;
using Dova.Engine.Interface;

namespace Brimlo.Internal;

static class ZBUtils
{
    public const string ExceptionEvent = "zb_vantor_exception";

    /// <summary>Puts a canvas of the SDK in front of the game's.</summary>
    public static void SetupCanvas(Canvas? canvas) => canvas?.SortOrder = ZBManager.Instance.Config.canvasSortingOrder;

    public static T? FindComponentOnRootObjects<T>() where T : Component =>
        Scenes.Active.Roots.Select(root => root.GetComponent<T>()).FirstOrDefault(found => found != null);

    /// <summary>A view that is there once and outlives all scenes: the one that the game has placed, or else one from the template.</summary>
    public static T FindOrCreate<T>(Func<SceneObject> template, string name) where T : Component
    {
        var view = FindComponentOnRootObjects<T>() ?? Templates.Make(template).GetComponent<T>()!;
        Scenes.Persist(view.Owner);
        view.Owner.Name = name;
        SetupCanvas(view.GetComponent<Canvas>());
        return view;
    }

    /// <summary>Logs a fault and tells the publisher.</summary>
    public static void HandleError(string message)
    {
        ZalboDebug.LogError(message);
        ZBBridgeManager.TrackEvent(ExceptionEvent, extra1: message);
    }
}
