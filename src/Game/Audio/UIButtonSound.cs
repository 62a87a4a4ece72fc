using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Interface;

namespace Dova.Audio;

/// <summary>The sounds of a finger or a key on a control. A button that is switched off makes none.</summary>
public sealed class UIButtonSound : Component, IPointerPress, IPointerClick, ISubmit
{
    public SoundEvent? pointerDownSound;
    public SoundEvent? pointerClickSound;

    Button? button;

    void IPointerPress.OnPointerDown(PointerEvent e) => Play(pointerDownSound);

    void IPointerPress.OnPointerUp(PointerEvent e) { }

    void IPointerClick.OnPointerClick(PointerEvent e) => Play(pointerClickSound);

    void ISubmit.OnSubmit() => Play(pointerClickSound);

    protected override void OnCreate() => button = GetComponent<Button>();

    void Play(SoundEvent? sound)
    {
        if (button?.Interactable != false)
            sound?.Play();
    }
}
