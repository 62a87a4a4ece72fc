/*
 * Registers a template for each wardrobe piece and builds it on request. Create gives the piece
 * one skeleton, hangs its garments on that and, where the piece has one, adds a display with
 * moving pictures. The garments are only held here for OutfitMesh to join, while the display draws
 * itself.
 */
using Dova.Animation.PixelAnimationTool;
using Dova.Art;
using Dova.Art.Riders;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Rendering;

namespace Dova.CharacterMeta;

/// <summary>The templates that sockets copy: "Wardrobe/" and the id of a piece. Where nothing is drawn they are empty.</summary>
public static class PieceTemplates
{
    public const string Folder = "Wardrobe/";

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        // Hands over a function, so registering builds no objects.
        foreach (var piece in Pieces.All)
            Templates.Register(Folder + piece.Id, () => Create(piece));
    }

    static SceneObject Create(Piece piece)
    {
        var root = new SceneObject(piece.Id);
        if (WorldRenderer.Current == null)
            return root;
        // Garments and display share these bones, so they move together.
        var bones = Skeleton.CreateBones(new SceneObject("Skeleton", root));
        // One material serves all garments of the piece. Null without a print: OutfitMesh then
        // looks to the other garments worn, and at last to its plain material.
        var printed = piece.Print == null
            ? null : ActorMaterial.Create(piece.Id).Set("_PrintMap", piece.Print.PaintAhead()).Set("_PrintStrength", 1);
        foreach (var garment in piece.Garments)
            WornGarment.Add(root, garment, piece.Colours, bones).material = printed;
        if (piece.Display != null)
            AddDisplay(new SceneObject("Display", root), piece.Display, bones);
        return root;
    }

    static void AddDisplay(SceneObject display, DisplayMesh mesh, Transform[] bones)
    {
        var (reel, window) = DisplayPictures.Of(mesh);
        display.AddComponent<SkinnedMeshRenderer>(renderer =>
        {
            (renderer.Mesh, renderer.Bones, renderer.RootBone, renderer.LocalBounds) =
                (BakedArt.Load(mesh), bones, bones[0], OutfitMesh.Room);
            (renderer.Materials, renderer.Shadows) = ([ActorMaterial.Create("Display").Set("_BaseMap", reel.Texture)], ShadowCasting.Off);
        });
        // Added after the renderer, which PixelDisplay looks up on the same object when it is
        // created. Each sheet of the reel is one row.
        display.AddComponent<PixelDisplay>(pixels =>
        {
            (pixels.sheet, pixels.window) = (reel.Texture, window);
            (pixels.columns, pixels.rows, pixels.framesPerSecond) = (PixelSheet.Frames, reel.Sheets.Count, PixelSheet.FramesPerSecond);
        });
    }
}
