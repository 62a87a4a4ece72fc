using Dova.Art.Bikes;
using Dova.Art.Liveries;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;

namespace Dova.Art.Vehicles;

/// <summary>Makes the models of vehicles. Meshes and paints are shared by all copies, and not loaded where nothing is drawn.</summary>
public static class VehicleArt
{
    /// <summary>Share of the picture's height down to which each level of detail is shown: about 3, 9, 23 and 500 metres.</summary>
    static readonly float[] ScreenHeights = [0.42f, 0.15f, 0.06f, 0.0026f];

    static readonly Dictionary<VehicleShape, Mesh[]> Meshes = [];
    static readonly Dictionary<Team, (Material Paint, PixelTexture Sheet)> Paints = [];

    /// <summary>The model of a skin by itself. It faces forward and stands on its origin.</summary>
    public static SceneObject Create(string id, SceneObject? parent = null) => Create(VehicleLook.Of(id), parent).Owner;

    public static VehicleView Create(VehicleLook look, SceneObject? parent = null)
    {
        var model = new SceneObject("Model");
        var view = look.Shape switch
        {
            VehicleShape.Skateboard => Skateboard.AddView(model),
            VehicleShape.HoverBoard => HoverBoard.AddView(model),
            VehicleShape.Scooter => Scooter.AddView(model),
            VehicleShape.Wing => JetWing.AddView(model),
            _ => BikeView.Add(model),
        };
        if (WorldRenderer.Current != null)
            Show(look, view);
        if (parent != null)
            model.SetParent(parent, keepWorldPose: false);
        return view;
    }

    /// <summary>Begins to read its mesh and its paint on other threads.</summary>
    public static void LoadAhead(VehicleLook look)
    {
        if (Meshes.TryGetValue(look.Shape, out var meshes))
            Array.ForEach(meshes, mesh => mesh.CompleteAhead());
        else
            BakedArt.LoadAhead(new VehicleMesh(look.Shape));
        Paint(look.Team);
    }

    static void Show(VehicleLook look, VehicleView view)
    {
        if (!Meshes.TryGetValue(look.Shape, out var meshes))
            Meshes.Add(look.Shape, meshes = new VehicleMesh(look.Shape).LoadForNow());
        var material = Paint(look.Team);
        var levels = new DetailLevel[meshes.Length];
        for (var i = 0; i < levels.Length; i++)
        {
            // Nobody sees from a shadow that it is thrown by the next simpler form.
            var shadow = meshes[Math.Min(i + 1, levels.Length - 1)];
            levels[i] = new DetailLevel(ScreenHeights[i], [Add(meshes[i], ShadowCasting.Off), Add(shadow, ShadowCasting.ShadowsOnly)]);
        }
        view.Owner.AddComponent<LevelOfDetail>(group => (group.Levels, group.Size) = (levels, 1.6f));

        // On the first bone, for a mesh that has no other is simply drawn where its object stands.
        SkinnedMeshRenderer Add(Mesh mesh, ShadowCasting shadows) =>
            new SceneObject(mesh.Name, view.Bones[0].Owner).AddComponent<SkinnedMeshRenderer>(renderer =>
            {
                // Room for springs and steering.
                var play = new Vector3(0.15f);
                (renderer.Mesh, renderer.Bones, renderer.RootBone) = (mesh, [.. view.Bones], view.Bones[0]);
                renderer.LocalBounds = new Bounds(mesh.Bounds.Min - play, mesh.Bounds.Max + play);
                (renderer.Materials, renderer.Shadows) = ([material], shadows);
            });
    }

    /// <summary>A livery for any vehicle's mesh: they share one sheet.</summary>
    public static Material Paint(Team team)
    {
        if (!Paints.TryGetValue(team, out var known))
        {
            var sheet = new LiverySheet(team).LoadLater();
            Paints.Add(team, known = (ActorMaterial.Create(team.Name).Set("_BaseMap", sheet), sheet));
        }
        known.Sheet.MakeAhead();
        return known.Paint;
    }
}

/// <summary>A whole vehicle as one mesh. Its parts hang on bones, of which the first stands at its origin.</summary>
public sealed record VehicleMesh(VehicleShape Shape) : MeshLevelsRecipe($"vehicles/{Shape}".ToLowerInvariant())
{
    protected override Mesh[] Make()
    {
        var (model, pivots) = Build(Shape);
        return DetailLevels.Of(model, Array.ConvertAll(pivots, pivot => Matrix4x4.CreateTranslation(-pivot)));
    }

    static (Model Model, Vector3[] Pivots) Build(VehicleShape shape) => shape switch
    {
        VehicleShape.Skateboard => (Skateboard.Create(), Skateboard.Pivots),
        VehicleShape.HoverBoard => (HoverBoard.Create(), [Vector3.Zero]),
        VehicleShape.Scooter => (Scooter.Create(), Scooter.Pivots),
        VehicleShape.Wing => (JetWing.Create(), [Vector3.Zero]),
        _ => (Bike.Create(shape), [.. Enum.GetValues<BikeBone>().Select(BikeLayout.Pivot)]),
    };
}

public sealed class VehicleBook : IRecipeBook
{
    public IEnumerable<BakeRecipe> Recipes =>
        [.. Enum.GetValues<VehicleShape>().Select(shape => new VehicleMesh(shape)),
            .. VehicleLook.All.Select(look => look.Team).Concat(Coat.Teams).Distinct().Select(team => new LiverySheet(team)),
            .. VehicleLook.All.Select(look => new VehicleIcon(look.Id))];
}
