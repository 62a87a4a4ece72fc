namespace Dova.Engine.Canvas2D;

/// <summary>How a text is set into lines.</summary>
public readonly record struct TextFormat(Font Font, float Size)
{
    /// <summary>Extra room after each letter, as a part of the size.</summary>
    public float Tracking { get; init; }

    /// <summary>Height of a line, as a part of the size.</summary>
    public float LineHeight { get; init; } = 1.2f;

    /// <summary>Breaks lines at spaces where the width ends.</summary>
    public bool Wraps { get; init; }

    /// <summary>Off, marks are shown as they are written.</summary>
    public bool ReadsMarks { get; init; } = true;

    /// <summary>A text that doesn't fit becomes smaller, down to this size; 0 keeps the size.</summary>
    public float SmallestSize { get; init; }
}
