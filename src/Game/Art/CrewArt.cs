using Dova.Art.Bikes;
using Dova.Art.Liveries;
using Dova.Art.Riders;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Rendering;

namespace Dova.Art;

/// <summary>Puts riders on bikes. Meshes and paints are shared by all copies.</summary>
public static class CrewArt
{
    const int SheetPixels = 1024;

    /// <summary>Share of the picture's height down to which each level of detail is shown: about 3, 9, 23 and 500 metres.</summary>
    static readonly float[] screenHeights = [0.42f, 0.15f, 0.06f, 0.0026f];

    /// <summary>No pose reaches out of this box around the saddle.</summary>
    static readonly Bounds room = new(new Vector3(-1.2f, -1.2f, -1.4f), new Vector3(1.2f, 1.6f, 1.4f));

    static readonly Lazy<Mesh[]> bike = new(() => BakedArt.Load(new BikeMesh()));
    static readonly Lazy<(Mesh[] Body, PixelTexture Sheet)>[] riders =
        [.. Crew.Members.Select(member => new Lazy<(Mesh[], PixelTexture)>(() => (Dress(member), Paint(member))))];
    static readonly Material?[] materials = new Material?[Crew.Members.Length];

    /// <summary>Gets everything ready on all cores, for a loading screen.</summary>
    public static Task Prepare() =>
        Task.WhenAll(riders.Select(rider => Task.Run(() => rider.Value)).Append<Task>(Task.Run(() => bike.Value)));

    /// <summary>
    /// A member of <see cref="Crew"/> on the bike. The wheels stand on the object's origin; it faces forward. Move it, and set
    /// <see cref="BikeView"/> and <see cref="RiderView"/>.
    /// </summary>
    public static SceneObject Create(int member)
    {
        var (body, sheet) = riders[member].Value;
        var material = materials[member] ??= new Material("actor", Crew.Members[member].Team.Name).Set("_BaseMap", sheet);
        var racer = new SceneObject(Crew.Members[member].Team.Name);
        var bikeBones = BikeView.CreateBones(racer);
        var riderBones = Skeleton.CreateBones(racer);
        var bikeView = racer.AddComponent<BikeView>(view => view.Bones = bikeBones);
        racer.AddComponent<RiderView>(view => (view.Bones, view.Bike, view.Habit) = (riderBones, bikeView, member));
        var levels = new DetailLevel[body.Length];
        for (var i = 0; i < levels.Length; i++)
        {
            // Nobody sees from a shadow that it is thrown by the next simpler form.
            var shadow = Math.Min(i + 1, levels.Length - 1);
            levels[i] = new DetailLevel(screenHeights[i],
            [
                AddMesh(bike.Value[i], bikeBones, ShadowCasting.Off), AddMesh(bike.Value[shadow], bikeBones, ShadowCasting.ShadowsOnly),
                AddMesh(body[i], riderBones, ShadowCasting.Off), AddMesh(body[shadow], riderBones, ShadowCasting.ShadowsOnly)
            ]);
        }
        racer.AddComponent<LevelOfDetail>(group => (group.Levels, group.Size) = (levels, 1.6f));
        return racer;

        SkinnedMeshRenderer AddMesh(Mesh mesh, Transform[] bones, ShadowCasting shadows) =>
            new SceneObject(mesh.Name, racer).AddComponent<SkinnedMeshRenderer>(renderer =>
            {
                renderer.Mesh = mesh;
                renderer.Bones = bones;
                renderer.RootBone = riderBones[(int)Bone.Pelvis];
                renderer.LocalBounds = room;
                renderer.Materials = [material];
                renderer.Shadows = shadows;
            });
    }

    static Mesh[] Dress(CrewMember member)
    {
        var clothes = member.Clothes.Select(garment => BakedArt.Load(new GarmentMesh(garment))).ToArray();
        return [.. Enumerable.Range(0, clothes[0].Length).Select(level =>
            MeshJoin.Join($"{member.Team.Name}-{level}", [.. clothes.Select(garment => garment[level])]))];
    }

    static PixelTexture Paint(CrewMember member)
    {
        using var sheet = new SheetPainter(member.Team, SheetPixels).Paint();
        return PixelTexture.FromBitmap(sheet);
    }
}
