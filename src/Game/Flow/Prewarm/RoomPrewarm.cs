using Dova.Camera;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Rendering;
using Dova.Subscenes;
using Dova.UI;
using Panto;

namespace Dova.Prewarm;

/// <summary>
/// Readies garage and locker room, and riders as they are drawn there, while the player looks at the first start line, a little in each
/// frame: there nobody waits for it.
/// </summary>
public sealed class RoomPrewarm(UIFrame uiFrame, GameCamera gameCamera) : ITickable
{
    const int WeightsInRooms = 4;

    IEnumerator<Renderer>? work;
    bool isDone;

    /// <summary>What the first level's warm-up leaves to this one.</summary>
    public static HashSet<Renderer> FindRenderers() =>
        [.. Rooms().SelectMany(room => RootOf(room).GetComponentsInChildren<Renderer>(includeInactive: true))];

    /// <summary>Rooms show riders from near, where all bones carry their clothes.</summary>
    public void WarmUp(WorldRenderer renderer, Renderer[] things)
    {
        var weights = Quality.SkinWeights;
        Quality.SkinWeights = WeightsInRooms;
        renderer.WarmUp(gameCamera.Camera, things, isAll: false);
        Quality.SkinWeights = weights;
    }

    public void Tick()
    {
        if (isDone || WorldRenderer.Current is not { } renderer || uiFrame.CurrentWindow is not RaceStartScreen || !uiFrame.IsInteractable)
            return;
        isDone = !(work ??= Work(renderer)).MoveNext();
        // It would hold on to the first level's riders.
        if (isDone)
            work = null;
    }

    internal static RoomLights[] Rooms() => [.. Scenes.FindComponents<RoomLights>(includeInactive: true)];

    static SceneObject RootOf(Component part)
    {
        var root = part.Owner;
        while (root.Parent is { } parent)
            root = parent;
        return root;
    }

    /// <summary>Each step is one frame's.</summary>
    IEnumerator<Renderer> Work(WorldRenderer renderer)
    {
        foreach (var thing in FindRenderers().Union(Scenes.FindComponents<SkinnedMeshRenderer>()).Where(thing => thing.IsAlive()))
        {
            WarmUp(renderer, [thing]);
            yield return thing;
        }
    }
}
