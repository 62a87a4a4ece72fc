/*
 * Draws the icon of an outfit by posing its baked garment meshes and rendering them as one
 * picture. Draw looks up the pieces, Show colours their meshes and bends them into the Standing
 * pose, and View picks the camera angle. When no piece is found, Nothing draws a crossed circle
 * instead.
 */
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;
using SkiaSharp;

namespace Dova.Art.Riders;

/// <summary>A small picture of pieces. Without any it is the sign for "nothing".</summary>
/// <param name="PieceIds">Separated by spaces.</param>
/// <param name="Wearer">Whose head is shown with them; without one, what sits on a head gets a dummy's.</param>
public sealed record OutfitIcon(string Id, string PieceIds, string Wearer = "") : IconRecipe($"riders/icons/{Id}")
{
    static readonly Complexion Dummy = new(0xB4BAD4, 0x6A4028, 0x5A6080);

    static readonly Pose Standing = new Pose().Turned(Bone.ShoulderR, 0, 0, -4)
        .Turned(Bone.UpperArmR, -4, 0, 24).Turned(Bone.ForearmR, -24, 0, 16).Turned(Bone.HandR, -24, 0, 16).Turned(Bone.FingersR, -24, 0, 16)
        .Turned(Bone.ThighR, -6, 8, 6).Turned(Bone.ShinR, 4, 8, 3).Turned(Bone.FootR, 0, 10, 0);

    /// <summary>Like all public values they are a part of the recipe.</summary>
    public string Colours => string.Join(' ', Shown.Select(piece => piece.Colours));

    protected override IEnumerable<BakeRecipe> Parts => Shown.SelectMany(piece => piece.Garments).Select(garment => new GarmentMesh(garment));

    /// <summary>
    /// Pieces.Find gives null for an unknown id and OfType drops it, so a wrong id leaves a piece
    /// out instead of failing. The lookup runs anew on each access.
    /// </summary>
    Piece[] Shown => [.. PieceIds.Split(' ').Select(Pieces.Find).OfType<Piece>()];

    protected override SKBitmap Draw()
    {
        var pieces = Shown;
        return pieces.Length == 0 ? Nothing() : MeshPicture.Draw(Show(pieces), View(pieces), Pixels);
    }

    /// <summary>
    /// Shoes shown alone are seen from higher up and further round; together with other pieces they
    /// get the common view.
    /// </summary>
    static Quaternion View(Piece[] pieces) => pieces is [{ Id: var id }] && id.StartsWith("Shoes", StringComparison.Ordinal)
        ? Rotations.Euler(22, 235, 0)
        : Rotations.Euler(8, 205, 0);

    Mesh[] Show(Piece[] pieces)
    {
        var wearer = Physique.Find(Wearer);
        // The wearer's complexion comes first. Without a wearer, pieces whose first garment is
        // tied take that of Physique.All[1], and others the dummy's. Each piece therefore needs at
        // least one garment.
        var complexion = wearer?.Complexion ?? (pieces.All(piece => piece.Garments[0].IsTied) ? Physique.All[1].Complexion : Dummy);
        var garments = pieces.SelectMany(piece => piece.Garments.Select(garment => (garment, piece.Colours))).ToList();
        if (garments.Exists(worn => !worn.garment.IsTied))
            garments.Add((wearer?.Head ?? Garments.MaleHead, Physique.Underwear));
        var bind = Figure.BindPoses();
        // The bind matrix comes first: it takes a modelled point into the bone's space, and the
        // frame carries it on into the pose. The array is indexed by bone number, as the mesh's
        // weights are.
        var bones = Enum.GetValues<Bone>().Select(bone => bind[(int)bone] * Standing.Frame(bone)).ToArray();
        return
        [
            .. garments.Select(worn => Posed(worn.Colours.Applied(BakedArt.Load(new GarmentMesh(worn.garment))[0], complexion), bones)),
            .. pieces.Where(piece => piece.Display != null)
                .Select(piece => Posed(DisplayPictures.FirstPaintedOn(piece.Display!), bones)),
        ];
    }

    /// <summary>
    /// Overwrites the vertices and normals of the mesh it is given, so posing the same mesh twice
    /// would bend it twice.
    /// </summary>
    static Mesh Posed(Mesh mesh, Matrix4x4[] bones)
    {
        for (var i = 0; i < mesh.Vertices.Length; i++)
        {
            var skin = mesh.BoneWeights[i];
            var blend = bones[skin.Bone0] * skin.Weight0 + bones[skin.Bone1] * skin.Weight1
                + bones[skin.Bone2] * skin.Weight2 + bones[skin.Bone3] * skin.Weight3;
            mesh.Vertices[i] = Vector3.Transform(mesh.Vertices[i], blend);
            // A blend of several turns can shorten a normal, so its length is restored.
            mesh.Normals[i] = Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[i], blend));
        }
        return mesh;
    }

    static SKBitmap Nothing()
    {
        var bitmap = new SKBitmap(Pixels, Pixels);
        using var canvas = new SKCanvas(bitmap);
        using var pen = new SKPaint { Color = new(0xB4, 0xBA, 0xD4), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 0.075f };
        canvas.Clear();
        // From here on the picture is 1 wide. The stroke's ends lie 0.269 from the centre and so
        // meet the ring of radius 0.27.
        canvas.Scale(Pixels);
        canvas.DrawCircle(0.5f, 0.5f, 0.27f, pen);
        canvas.DrawLine(0.31f, 0.69f, 0.69f, 0.31f, pen);
        return bitmap;
    }
}
