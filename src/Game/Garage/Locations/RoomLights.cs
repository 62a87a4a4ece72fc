using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Subscenes;

/// <summary>Lets a room and all in it flare up for a moment.</summary>
public sealed class RoomLights : Component
{
    const float FadeSeconds = 0.5f;

    static readonly Vector4 FlashLight = new(5, 3.6f, 1.4f, 0);

    public Material room = null!;

    float left;

    public void Flash() => left = 1;

    protected override void OnDisable() => Show(0);

    protected override void OnUpdate()
    {
        if (left > 0)
            Show(MathF.Max(0, left - Time.DeltaTime / FadeSeconds));
    }

    void Show(float share)
    {
        left = share;
        room.Set("_Flash", FlashLight * share * share);
        GetComponent<EnvironmentLightingSlider>()!.TransitionValue = share * share;
    }
}
