using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.UI.Components;

/// <summary>A click beside a pop-up presses its cross, so that the view model hears of it.</summary>
public sealed class ShadeClick : Component, IPointerClick
{
    public Button? button;

    public void OnPointerClick(PointerEvent e)
    {
        (button?.GetComponent<UIButtonSound>() as IPointerClick)?.OnPointerClick(e);
        button?.OnPointerClick(e);
    }
}
