using Dova.Engine;
using Dova.Engine.Rendering;
using Vell;

namespace Dova.VFX;

/// <summary>Lets the edges of the meshes below an object light up, faster and faster. The rider himself stays in sight all the time.</summary>
public sealed class InvincibilityEffect : Component
{
    static readonly ShaderProperty Aura = "_Aura";
    static readonly Vector3 Light = new(0.35f, 1.5f, 2.2f);

    /// <summary>Seconds between light and dark, at first and at last, and the share of the way from one to the other in a second.</summary>
    public float blinkFrequencyFrom = 0.15f, blinkFrequencyTo = 0.05f, blinkFrequencyChangeSpeed = 0.35f;

    /// <summary>Its own object when nothing is set.</summary>
    public Transform? visibilityComponentsSearchRoot;

    readonly List<Renderer> renderers = [];
    float progress, beats;

    public bool IsPlaying { get; private set; }

    public void Play()
    {
        if (IsPlaying)
            return;
        (IsPlaying, progress, beats) = (true, 0, 0);
        // Anew each time, for vehicles and clothes change.
        (visibilityComponentsSearchRoot ?? Transform).Owner.GetComponentsInChildren(renderers, includeInactive: true);
        renderers.RemoveAll(static renderer => renderer is not (MeshRenderer or SkinnedMeshRenderer));
    }

    public void Stop()
    {
        Shine(0);
        renderers.Clear();
        IsPlaying = false;
    }

    protected override void OnUpdate()
    {
        if (!IsPlaying)
            return;
        progress = Math.Min(progress + Time.DeltaTime * blinkFrequencyChangeSpeed, 1);
        beats += Time.DeltaTime / Numbers.Lerp(blinkFrequencyFrom, blinkFrequencyTo, progress);
        Shine(0.5f + 0.5f * MathF.Cos(beats * MathF.PI));
    }

    void Shine(float strength)
    {
        foreach (var renderer in renderers)
            if (renderer.IsAlive())
                renderer.Properties.Set(Aura, Light * strength);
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
