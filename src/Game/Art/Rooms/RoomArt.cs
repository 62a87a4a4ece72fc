using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;

namespace Dova.Art.Rooms;

/// <summary>Sets up a baked room in a scene. Without a window there is nothing to see, and no mesh is loaded.</summary>
public sealed class RoomArt
{
    static readonly Vector3 ProbePlace = new(0, 1, 0);

    readonly Mesh[]? parts;

    public RoomArt(MeshLevelsRecipe recipe, Bounds walls, SceneObject parent)
    {
        parts = WorldRenderer.Current != null ? BakedArt.Load(recipe) : null;
        foreach (var part in parts ?? [])
            part.IsOnlyDrawn = true;
        Material.Set("_RoomMin", new Vector4(walls.Min, 0)).Set("_RoomMax", new Vector4(walls.Max, 0))
            .Set("_ProbePlace", new Vector4(ProbePlace, 0));
        Show(RoomPart.Room, parent).IsStatic = true;
        var probe = new SceneObject("Probe", parent);
        probe.Transform.LocalPosition = ProbePlace;
        probe.AddComponent<ReflectionProbe>();
    }

    public Material Material { get; } = new("room");

    /// <param name="origin">Where in the room the parent stands while the part is at rest.</param>
    public SceneObject Show(RoomPart part, SceneObject parent, Vector3 origin = default)
    {
        var shown = new SceneObject(part.ToString(), parent);
        shown.Transform.LocalPosition = -origin;
        if (parts != null)
            shown.AddComponent<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials, renderer.Shadows) =
                (parts[(int)part], [Material], ShadowCasting.Off));
        return shown;
    }

    /// <summary>A dark spot on a turntable, which ties to it whatever stands there. The size is its width and length.</summary>
    public void ShowShade(SceneObject plate, Vector2 size)
    {
        if (parts == null)
            return;
        var (x, y, z) = (size.X / 2, 0.008f, size.Y / 2);
        var spot = new Model().Quad(new(-x, y, -z), new(x, y, -z), new(x, y, z), new(-x, y, z), Vector3.UnitY).ToMesh();
        new SceneObject("Shade", plate).AddComponent<MeshRenderer>(renderer =>
            (renderer.Mesh, renderer.Materials, renderer.Shadows) = (spot, [new Material("blot")], ShadowCasting.Off));
    }
}

public sealed class RoomBook : IRecipeBook
{
    public IEnumerable<BakeRecipe> Recipes => [new Workshop(), new DressingRoom()];
}
