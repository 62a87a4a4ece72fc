using Dova.Animation.PixelAnimationTool;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;

namespace Dova.Art.Riders;

/// <summary>What the screens before a rider's face show.</summary>
public static class DisplayPictures
{
    /// <summary>The window is the share of a frame's height that fits: the helmet has room for eyes, the mask for a face.</summary>
    public static (PixelReel Reel, float Window) Of(DisplayMesh display) =>
        display.Kind == "helmet" ? (PixelReel.Eyes, 20f / PixelSheet.Grid) : (PixelReel.Faces, 28f / PixelSheet.Grid);

    /// <summary>The first frame as coloured squares, for pictures that know no textures.</summary>
    public static Mesh FirstPaintedOn(DisplayMesh display)
    {
        var (reel, window) = Of(display);
        var (screen, sheet, rows) = (BakedArt.Load(display), BakedArt.Load(reel.Sheets[0]), (int)(window * PixelSheet.Grid));
        var face = new Model();
        for (var x = 0; x < PixelSheet.Grid; x++)
            for (var y = 0; y < rows; y++)
            {
                var pixel = sheet.AsSpan(((y + (PixelSheet.Grid - rows) / 2) * PixelSheet.Width + x) * 4);
                face.Quad(Corner(x, y), Corner(x + 1, y), Corner(x + 1, y + 1), Corner(x, y + 1), screen.Normals[screen.Normals.Length / 2],
                    new Paint(new Color(pixel[0] / 255f, pixel[1] / 255f, pixel[2] / 255f), Finish.Lamp));
            }
        return face.OnBone((int)Bone.Head).ToMesh();

        Vector3 Corner(int x, int y) => DisplayMesh.PointOf(screen, new Vector2((float)x / PixelSheet.Grid, (float)y / rows));
    }
}
