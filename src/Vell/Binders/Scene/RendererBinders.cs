/*
 * Drives a particle system, a sprite renderer and a trail renderer from view model values. Each
 * binder looks up its engine component once in OnCreate and registers one handler per slot, which
 * acts straight on that component. Registering only attaches handlers; values arrive when the
 * slots are bound and with later changes. No slot registers a handler for clearing, so nothing
 * here puts an earlier value back.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Rendering;

namespace Vell;

/// <summary>Plays particles, with all systems below. Switched off they fly on to the end of their life.</summary>
[Companion(typeof(ParticleSystem))]
public sealed class ParticleSystemBinder : ComponentBinder
{
    /// <summary>False stops new particles.</summary>
    public BindingInfo isPlaying = BindingInfo.Variable<bool>();

    /// <summary>Plays with each raise.</summary>
    public BindingInfo play = BindingInfo.Event();
    public BindingInfo color = BindingInfo.Variable<Color>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var particles = GetComponent<ParticleSystem>()!;
        RegisterVariable<bool>(isPlaying).OnChanged(value =>
        {
            if (value)
                particles.Play();
            else
                particles.Stop();
        });
        // Doesn't look at isPlaying: a raise starts the particles even when the flag last said
        // false, and leaves the flag as it was.
        RegisterEvent(play).OnRaised(() => particles.Play());
        RegisterVariable<Color>(color).OnChanged(value => particles.StartColor = value);
    }
}

/// <summary>Sets a sprite that stands in the world.</summary>
[Companion(typeof(SpriteRenderer))]
public sealed class SpriteRendererBinder : ComponentBinder
{
    public BindingInfo sprite = BindingInfo.Variable<Sprite>();
    public BindingInfo flipX = BindingInfo.Variable<bool>();
    public BindingInfo flipY = BindingInfo.Variable<bool>();
    public BindingInfo sizeX = BindingInfo.Variable<float>();
    public BindingInfo sizeY = BindingInfo.Variable<float>();
    public BindingInfo material = BindingInfo.Variable<Material>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var renderer = GetComponent<SpriteRenderer>()!;
        RegisterVariable<Sprite?>(sprite).OnChanged(value => renderer.Sprite = value);
        RegisterVariable<bool>(flipX).OnChanged(value => renderer.FlipX = value);
        RegisterVariable<bool>(flipY).OnChanged(value => renderer.FlipY = value);
        // Width and height come from separate slots, so each handler reads the current size and
        // replaces one axis: at (2, 3), a sizeX of 5 gives (5, 3).
        RegisterVariable<float>(sizeX).OnChanged(value => renderer.Size = new Vector2(value, renderer.Size.Y));
        RegisterVariable<float>(sizeY).OnChanged(value => renderer.Size = new Vector2(renderer.Size.X, value));
        // Null is handed on as well, as with the sprite above.
        RegisterVariable<Material?>(material).OnChanged(value => renderer.SetMaterials(value));
    }
}

/// <summary>Sets whether a trail is drawn on, and how long it lasts.</summary>
[Companion(typeof(TrailRenderer))]
public sealed class TrailRendererBinder : ComponentBinder
{
    public BindingInfo isEmitting = BindingInfo.Variable<bool>();
    public BindingInfo time = BindingInfo.Variable<float>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var trail = GetComponent<TrailRenderer>()!;
        // Flag and time are written separately, so either slot can stay unbound.
        RegisterVariable<bool>(isEmitting).OnChanged(value => trail.IsEmitting = value);
        RegisterVariable<float>(time).OnChanged(value => trail.TrailTime = value);
    }
}
