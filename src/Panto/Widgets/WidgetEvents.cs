using Dova.Engine;

namespace Panto;

/// <summary>What a template wires to the comings and goings of its widget.</summary>
public sealed class WidgetEvents
{
    public SceneEvent OnShowing = new();
    public SceneEvent OnShown = new();
    public SceneEvent OnHiding = new();
    public SceneEvent OnHidden = new();
}
