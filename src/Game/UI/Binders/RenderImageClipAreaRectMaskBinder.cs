using Dova.Engine;
using Dova.UI.Components;
using Vell;

namespace Dova.Common.VellExtensions.Binders;

[Companion(typeof(RenderImageClipAreaRectMask))]
public sealed class RenderImageClipAreaRectMaskBinder : ComponentBinder
{
    public BindingInfo fillAmount = BindingInfo.Variable<float>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var mask = GetComponent<RenderImageClipAreaRectMask>()!;
        RegisterVariable<float>(fillAmount).OnChanged(part => mask.FillAmount = part);
    }
}
