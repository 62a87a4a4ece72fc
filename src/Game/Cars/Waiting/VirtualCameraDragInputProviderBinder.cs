/*
 * Hands the FreeLook of a bound variable to SetFreeLook on the element's drag provider, so that a
 * change of the variable changes which camera later drags turn.
 */
using Dova.Camera;
using Dova.Engine;
using Dova.Engine.Cameras;
using Vell;

namespace Dova.Common.VellExtensions;

/// <summary>Chooses the camera that a drag over the element turns.</summary>
[Companion(typeof(VirtualCameraDragInputProvider))]
public sealed class VirtualCameraDragInputProviderBinder : ComponentBinder
{
    public BindingInfo variableBinding = BindingInfo.Variable<FreeLook>();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<FreeLook?>(variableBinding).OnChanged(GetComponent<VirtualCameraDragInputProvider>()!.SetFreeLook);
    }
}
