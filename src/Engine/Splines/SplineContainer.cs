namespace Dova.Engine.Splines;

/// <summary>Splines that lie in the space of an object.</summary>
public sealed class SplineContainer : Component
{
    [Authored] Spline[] splines = [];

    /// <summary>It was given other splines.</summary>
    public event Action? Changed;

    /// <summary>In the order in which a path runs over them.</summary>
    public Spline[] Splines
    {
        get => splines;
        set
        {
            splines = value;
            Changed?.Invoke();
        }
    }
}
