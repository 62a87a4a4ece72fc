using Dova.Engine.Cameras;
using Vell;

namespace Dova.Common.VellExtensions.Binders;

/// <summary>Moves what a camera looks at to a place of the screen, given in shares from its lower left corner.</summary>
public sealed class VirtualCameraBinder : ComponentBinder
{
    public BindingInfo aimComposerScreenXY = BindingInfo.Variable<Vector2>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var composer = GetComponent<Composer>();
        RegisterVariable<Vector2>(aimComposerScreenXY).OnChanged(place => composer?.ScreenPosition = place);
    }
}
