using Dova.Engine.Interface;
using SkiaSharp;
using static Dova.Engine.Interface.Elements;

namespace Dova.Engine.Tests.Interface;

/// <summary>A screen without a window: elements on a canvas of 1920x1080, a finger, and pictures.</summary>
sealed class Stage
{
    public Stage(Func<Element> content, int width = 1920, int height = 1080)
    {
        App.Reset();
        Screen.Set(width, height);
        Root = Templates.Instantiate(Templates.Build(() => Root("Stage")[content()]));
        FrameLoop.RunFrames(2);
    }

    public SceneObject Root { get; }

    public T Find<T>(string name) where T : class => Root.GetComponentsInChildren<RectTransform>(includeInactive: true)
        .Find(element => element.Owner.Name == name)?.GetComponent<T>() ?? throw new ArgumentException($"No {typeof(T).Name} on {name}.");

    public RectTransform Element(string name) => Find<RectTransform>(name);

    public Vector2 Middle(string name) => Element(name).WorldRect.Center;

    public void Click(string name)
    {
        Press(Middle(name));
        EventSystem.PointerUp(PointerEvent.Mouse, Middle(name));
    }

    public static void Press(Vector2 position) => EventSystem.PointerDown(PointerEvent.Mouse, position);

    /// <summary>A finger that moves in even steps, one a frame, and stays down.</summary>
    public static void Drag(Vector2 from, Vector2 to, int frames)
    {
        for (var i = 1; i <= frames; i++)
        {
            EventSystem.PointerMove(PointerEvent.Mouse, Vector2.Lerp(from, to, i / (float)frames));
            FrameLoop.RunFrames(1);
        }
    }

    public static SKColor ColorAt(float x, float y)
    {
        using var picture = Painter.Picture();
        using var pixels = SKBitmap.FromImage(picture);
        return pixels.GetPixel((int)x, Screen.Height - 1 - (int)y);
    }
}

/// <summary>A graphic that counts how often it is drawn.</summary>
sealed class Sketch : Graphic
{
    public int Strokes { get; private set; }

    protected internal override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        Strokes++;
        using var paint = new SKPaint { ColorF = new SKColorF(tint.R, tint.G, tint.B, tint.A) };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }
}
