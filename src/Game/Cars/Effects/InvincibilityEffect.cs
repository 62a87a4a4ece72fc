using Dova.Engine;
using Dova.Engine.Rendering;
using Vell;

namespace Dova.VFX;

/// <summary>Lets the meshes below an object blink, faster and faster.</summary>
public sealed class InvincibilityEffect : Component
{
    /// <summary>Seconds between two changes, at first and at last, and the share of the way from one to the other in a second.</summary>
    public float blinkFrequencyFrom = 0.15f, blinkFrequencyTo = 0.05f, blinkFrequencyChangeSpeed = 0.35f;

    /// <summary>Its own object when nothing is set.</summary>
    public Transform? visibilityComponentsSearchRoot;

    readonly List<Renderer> renderers = [];
    float progress, waited;
    bool isVisible;

    public bool IsPlaying { get; private set; }

    public void Play()
    {
        if (IsPlaying)
            return;
        (IsPlaying, isVisible, progress, waited) = (true, true, 0, 0);
        // Anew each time, for vehicles and clothes change. What is hidden stays so, and particles would be put out.
        (visibilityComponentsSearchRoot ?? Transform).Owner.GetComponentsInChildren(renderers, includeInactive: true);
        renderers.RemoveAll(static renderer => !renderer.Enabled || renderer is not (MeshRenderer or SkinnedMeshRenderer));
    }

    public void Stop()
    {
        Show(true);
        renderers.Clear();
        IsPlaying = false;
    }

    protected override void OnUpdate()
    {
        var interval = Numbers.Lerp(blinkFrequencyFrom, blinkFrequencyTo, progress);
        if (!IsPlaying || (waited += Time.DeltaTime) < interval)
            return;
        waited = 0;
        progress += interval * blinkFrequencyChangeSpeed;
        Show(!isVisible);
    }

    void Show(bool visible)
    {
        isVisible = visible;
        foreach (var renderer in renderers)
            if (renderer.IsAlive())
                renderer.Enabled = visible;
    }
}

/// <summary>Lets the effect on its object run while a flag is set.</summary>
public sealed class InvincibilityEffectBinder : ComponentBinder
{
    public BindingInfo play = BindingInfo.Variable<bool>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var effect = GetComponent<InvincibilityEffect>()!;
        RegisterVariable<bool>(play).OnChanged(isOn =>
        {
            if (isOn)
                effect.Play();
            else
                effect.Stop();
        });
    }
}
