using Dova.Engine;

namespace Panto;

/// <summary>What a template wires to the comings and goings of its widget.</summary>
public sealed class WidgetEvents
{
    /// <summary>It begins to come.</summary>
    public SceneEvent OnShowing = new();

    /// <summary>It has come.</summary>
    public SceneEvent OnShown = new();

    /// <summary>It begins to go.</summary>
    public SceneEvent OnHiding = new();

    /// <summary>It has gone.</summary>
    public SceneEvent OnHidden = new();
}
