using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;

namespace Dova.Art.Riders;

/// <summary>Something a rider wears, or a part of the body. All are sculpted around one figure and fit one skeleton.</summary>
/// <param name="Flutter">How loose its cloth is in the wind, 0 to 1.</param>
public sealed record Garment(string Name, Func<Model> Create, float Flutter = 0)
{
    /// <summary>Follows the build of whoever wears it. Heads are all alike, and so is what sits on them.</summary>
    public bool IsTied { get; init; } = true;

    /// <summary>The figure throws its shade on it. Not on what lies inside the figure: skin, and the waist of trousers.</summary>
    public bool IsOverFigure { get; init; } = true;

    public static Garment Close(string name, Func<Model> create, float flutter = 0) => new(name, create, flutter) { IsOverFigure = false };

    public static Garment OnHead(string name, Func<Model> create) => new(name, create) { IsTied = false };
}

/// <summary>A garment as meshes for the bones of <see cref="Bone"/>.</summary>
public sealed record GarmentMesh(Garment Garment) : MeshLevelsRecipe($"riders/{Garment.Name}")
{
    protected override Mesh[] Make()
    {
        var shaded = Garment.Create().WithOcclusion(0.35f, Garment.IsOverFigure ? [BodyShape.Stand.Value] : []);
        var levels = DetailLevels.Of(shaded, Figure.BindPoses());
        foreach (var mesh in levels)
        {
            // What follows the pelvis alone must be as skinned as the rest.
            if (mesh.BoneWeights.Length == 0)
                mesh.BoneWeights = [.. mesh.Vertices.Select(_ => BoneWeights.Rigid(0))];
            for (var i = 0; i < mesh.Vertices.Length; i++)
                mesh.Uv2[i].Y = Garment.Flutter * Looseness(mesh.Vertices[i]);
            if (Garment.IsTied)
                mesh.Uv4 = BodyTies.Of(mesh.Vertices);
        }
        return levels;
    }

    /// <summary>Cloth lies still where a cuff, a collar or a belt holds it.</summary>
    static float Looseness(Vector3 point)
    {
        var right = point with { X = MathF.Abs(point.X) };
        var nearest = ((Bone[])[Bone.HandR, Bone.FootR, Bone.Head]).Min(bone => Vector3.Distance(right, Figure.Joint(bone)));
        return Curve.SmoothStep(0.08f, 0.2f, nearest) * Curve.SmoothStep(0.12f, 0.22f, Vector3.Distance(right, Figure.Joint(Bone.Pelvis)));
    }
}
