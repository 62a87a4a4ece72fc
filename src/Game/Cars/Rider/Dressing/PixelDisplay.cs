using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.CharacterMeta;

/// <summary>Plays the frames of a sheet on the renderer beside it, row by row from the top left, over and over.</summary>
public sealed class PixelDisplay : Component
{
    static readonly ShaderProperty BaseMap = "_BaseMap";

    public Texture sheet = null!;
    public int columns = 1, rows = 1;
    public float framesPerSecond = 8;

    /// <summary>The share of a frame's height that is shown, around its middle.</summary>
    public float window = 1;

    Renderer screen = null!;

    protected override void OnCreate() => screen = GetComponent<Renderer>()!;

    protected override void OnLateUpdate()
    {
        var frame = (int)(Time.Now * framesPerSecond % (columns * rows));
        var size = new Vector2(1f / columns, 1f / rows);
        screen.Properties.Set(BaseMap, sheet);
        screen.Properties.SetPlacement(BaseMap, size * new Vector2(1, window),
            size * new Vector2(frame % columns, rows - 1 - frame / columns + (1 - window) / 2));
    }
}
