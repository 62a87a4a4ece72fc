using Dova.Engine;

namespace Panto;

/// <summary>Registers the views that a scene holds on and below this object.</summary>
public sealed class ViewRegisterer : Component
{
    /// <summary>The frame that gets them.</summary>
    public UIFrame uiFrame = null!;

    protected override void OnStart()
    {
        foreach (var view in Owner.GetComponentsInChildren<IView>())
            uiFrame.RegisterView(view);
    }
}
