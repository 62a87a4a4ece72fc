namespace Dova.Engine.Interface;

/// <summary>How content is scaled for a screen of other proportions.</summary>
public enum ScreenMatch
{
    /// <summary>Between the screen's width and its height, by <see cref="CanvasScaler.Match"/>.</summary>
    WidthOrHeight,

    /// <summary>The whole reference resolution fits; the canvas is larger in one direction.</summary>
    Expand,
}

/// <summary>Scales the content of a topmost canvas with the screen.</summary>
[Companion(typeof(Canvas))]
public sealed class CanvasScaler : Component
{
    [Authored] Vector2 referenceResolution = new(1920, 1080);
    [Authored] ScreenMatch mode;
    [Authored] float match;

    /// <summary>The size of the screen for which the content was made.</summary>
    public Vector2 ReferenceResolution
    {
        get => referenceResolution;
        set
        {
            referenceResolution = value;
            Apply();
        }
    }

    /// <summary>What decides the scale.</summary>
    public ScreenMatch Mode
    {
        get => mode;
        set
        {
            mode = value;
            Apply();
        }
    }

    /// <summary>0 keeps the width of the reference resolution, 1 its height.</summary>
    public float Match
    {
        get => match;
        set
        {
            match = value;
            Apply();
        }
    }

    protected internal override void OnEnable() => Apply();

    internal float ScaleFor(float width, float height)
    {
        var (byWidth, byHeight) = (width / referenceResolution.X, height / referenceResolution.Y);
        // Halfway between half and double size is full size, so the mean is one of logarithms.
        return mode == ScreenMatch.Expand
            ? Math.Min(byWidth, byHeight)
            : MathF.Pow(2, float.Lerp(MathF.Log2(byWidth), MathF.Log2(byHeight), match));
    }

    void Apply()
    {
        if (IsActiveAndEnabled)
            GetComponent<Canvas>()?.CoverScreen();
    }
}
