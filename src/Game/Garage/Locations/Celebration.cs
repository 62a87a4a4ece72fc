using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Rendering;
using Dova.Engine.Tweening;

namespace Dova.Subscenes;

/// <summary>What happens on a turntable when the player has bought something.</summary>
public sealed class Celebration : Component
{
    const float Swell = 1.07f, SwellSeconds = 0.4f;

    public RoomLights lights = null!;
    public Transform subject = null!;
    public ParticleSystem sparks = null!, confetti = null!;
    public SoundEvent flashSound = null!, confettiSound = null!;

    public void Flash()
    {
        lights.Flash();
        flashSound.Play();
        sparks.Clear();
        sparks.Play();
        Tween.Kill(subject);
        subject.LocalScale = new Vector3(1, Swell, 1);
        subject.TweenLocalScale(Vector3.One, SwellSeconds).SetEase(Ease.OutBack);
    }

    public void Confetti()
    {
        confettiSound.Play();
        confetti.Clear();
        confetti.Play();
    }

    protected override void OnDisable()
    {
        sparks.Stop(clears: true);
        confetti.Stop(clears: true);
    }
}
