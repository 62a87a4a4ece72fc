/*
 * Connects bound flags and events to things that move or react: particles, tweens and events wired
 * in a template. Each binder registers its handlers in OnCreate, after the base class has run.
 * Where a flag and events drive the same target, they call the same methods, so the latest one to
 * arrive decides.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tweening;
using Vell;

namespace Dova.Common.VellExtensions;

[Companion(typeof(UIParticle))]
public sealed class UIParticleBinder : ComponentBinder
{
    public BindingInfo isPlaying = BindingInfo.Variable<bool>();
    public BindingInfo play = BindingInfo.Event();

    protected override void OnCreate()
    {
        base.OnCreate();
        var particles = GetComponent<UIParticle>()!;
        RegisterVariable<bool>(isPlaying).OnChanged(plays => (plays ? particles.Play : (Action)particles.Stop)());
        RegisterEvent(play).OnRaised(particles.Play);
    }
}

/// <summary>Plays tweens from their start, or holds them there.</summary>
public sealed class TweenAnimationBinder : ComponentBinder
{
    /// <summary>
    /// Builds each tween anew before it plays; when false, Restart works with the tween that is
    /// already there.
    /// </summary>
    public bool createTweenOnPlay = true;
    public TweenAnimation?[] animations = [];
    public BindingInfo play = BindingInfo.Variable<bool>();
    public BindingInfo playEvent = BindingInfo.Event();
    public BindingInfo stopEvent = BindingInfo.Event();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<bool>(play).OnChanged(plays => (plays ? Play : (Action)Stop)());
        RegisterEvent(playEvent).OnRaised(Play);
        RegisterEvent(stopEvent).OnRaised(Stop);
    }

    void Play()
    {
        foreach (var animation in animations)
        {
            if (createTweenOnPlay)
                animation?.CreateTween();
            animation?.Restart();
        }
    }

    /// <summary>
    /// Restart puts the tween back at its start and Pause holds it there. Empty entries and
    /// animations without a tween are skipped.
    /// </summary>
    void Stop()
    {
        foreach (var animation in animations)
            animation?.Tween?.Restart().Pause();
    }
}

/// <summary>Hands a flag to whatever the template has wired to it.</summary>
public sealed class EngineEventBoolBinder : ComponentBinder
{
    public BindingInfo variable = BindingInfo.Variable<bool>();
    public SceneEvent<bool> onVariableChange = new();
    public bool raiseOnlyIfTrue;

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<bool>(variable).OnChanged(value =>
        {
            // With raiseOnlyIfTrue set, a change to false is swallowed; otherwise both values are
            // passed on.
            if (value || !raiseOnlyIfTrue)
                onVariableChange.Invoke(value);
        });
    }
}
