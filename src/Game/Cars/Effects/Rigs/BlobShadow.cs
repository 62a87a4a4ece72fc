using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;

namespace Dova.VFX;

/// <summary>The darkness right below a vehicle, which ties it to the road wherever the sun stands and shows where it will land.</summary>
public sealed class BlobShadow : Component
{
    /// <summary>Keeps it clear of the road's own surface.</summary>
    const float Lift = 0.02f;

    static readonly ShaderProperty Darkness = "_Darkness";
    static readonly Material Material = new("blot");
    static readonly Mesh Square = CreateSquare();

    public BikePose pose = null!;
    public MeshRenderer spot = null!;

    /// <summary>By the metres between vehicle and road; it ends with the last key.</summary>
    public AnimationCurve darknessByClearance = new();

    /// <param name="size">Across and along the vehicle.</param>
    public static BlobShadow Add(SceneObject parent, BikePose pose, Vector2 size)
    {
        var blob = new SceneObject("Blob shadow", parent).AddComponent<BlobShadow>(added => added.pose = pose);
        blob.spot = AddSpot(blob.Owner, size, Material);
        return blob;
    }

    public static MeshRenderer AddSpot(SceneObject parent, Vector2 size, Material material)
    {
        var spot = new SceneObject("Spot", parent).AddComponent<MeshRenderer>(renderer =>
            (renderer.Mesh, renderer.Materials, renderer.Shadows) = (Square, [material], ShadowCasting.Off));
        spot.Transform.LocalScale = new Vector3(size.X, 1, size.Y);
        return spot;
    }

    /// <summary>Lays a spot on the road.</summary>
    public static void Lay(MeshRenderer spot, Vector3 point, Vector3 normal, Vector3 along, float darkness)
    {
        spot.Transform.SetPose(point + normal * Lift, Rotations.Look(Vectors.ProjectOnPlane(along, normal), normal));
        spot.Properties.Set(Darkness, darkness);
    }

    protected override void OnLateUpdate()
    {
        spot.Owner.SetActive(pose.IsShown && pose.Clearance < darknessByClearance.Duration);
        if (!spot.Owner.ActiveSelf)
            return;
        var (point, normal) = pose.Ground;
        // See-through shaders know nothing of opacity, which the spot shares with the vehicle.
        Lay(spot, point, normal, Transform.Forward, darknessByClearance.Evaluate(pose.Clearance) * spot.Opacity);
    }

    static Mesh CreateSquare()
    {
        var model = new Model();
        int Corner(int x, int z) => model.AddVertex(new Vector3(x - 0.5f, 0, z - 0.5f), Vector3.UnitY, uv: new Vector2(x, z));
        return model.Quad(Corner(0, 0), Corner(0, 1), Corner(1, 1), Corner(1, 0)).ToMesh();
    }
}
