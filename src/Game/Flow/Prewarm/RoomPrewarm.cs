using Dova.Camera;
using Dova.CharacterMeta;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;
using Dova.Subscenes;
using Dova.UI;
using Panto;

namespace Dova.Prewarm;

/// <summary>
/// Readies garage and locker room, and riders as they are drawn there, while the player looks at the first start line: there nobody waits
/// for it.
/// </summary>
public sealed class RoomPrewarm(UIFrame uiFrame, GameCamera gameCamera)
{
    /// <summary>Rooms show riders from near.</summary>
    public static IEnumerable<Appearance> InRooms(IEnumerable<Renderer> things) => things.Select(thing => new Appearance(thing, IsNear: true));

    public static HashSet<Renderer> FindRenderers() => [.. Scenes.FindComponents<RoomLights>(includeInactive: true)
        .SelectMany(room => RootOf(room).GetComponentsInChildren<Renderer>(includeInactive: true))];

    public async Task RunAsync(WorldRenderer renderer)
    {
        // Until then, what stands in the rooms is still being made.
        await Wait.Until(IsIdle);
        await renderer.WarmUpAsync(gameCamera.Camera, [.. InRooms(FindRenderers().Union(Scenes.FindComponents<SkinnedMeshRenderer>()))], IsIdle);
        // The locker room shows him from nearer than any race does at the lowest quality.
        Scenes.FindComponents<CarScope>().Find(car => car.Resolve<CarIdentityData>().IsPlayer)?.Owner.GetComponentInChildren<OutfitMesh>()?.MakeWhole();
    }

    bool IsIdle() => uiFrame.CurrentWindow is RaceStartScreen && uiFrame.IsInteractable;

    static SceneObject RootOf(Component part)
    {
        var root = part.Owner;
        while (root.Parent is { } parent)
            root = parent;
        return root;
    }
}
