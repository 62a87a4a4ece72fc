/*
 * Plays the sound cues found on its object or under a scan root while it is enabled, and stops
 * them when the follower reports its end or its despawn, when the component is disabled, or on a
 * touch if fadeOnCollision is set. OnCreate gathers the cues once; starting and stopping both go
 * over that one list.
 */
using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Tracks;

/// <summary>Lets a follower be heard until it has arrived.</summary>
public sealed class TrafficSoundFader : Component, IContactListener, ITriggerListener
{
    public TrackPointFollower? follower;

    /// <summary>Where its sounds are; its own object when nothing is set.</summary>
    public SceneObject? scanRoot;
    public bool includeChildren = true;
    public bool fadeOnCollision;

    readonly List<GameSoundCue> soundTriggers = [];

    void IContactListener.OnContactEnter(in Contact contact) => OnTouched();

    void ITriggerListener.OnTriggerEnter(Collider other) => OnTouched();

    protected override void OnCreate()
    {
        // A follower set beforehand wins over the search. With none at all, the sounds still play,
        // but no arrival can stop them.
        follower ??= Owner.GetComponentInParent<TrackPointFollower>(includeInactive: true);
        if (follower == null)
            Log.Error($"[TrafficSoundFader] TrackPointFollower not found in parents of {Owner.Name}", this);
        if (includeChildren)
            (scanRoot ?? Owner).GetComponentsInChildren(soundTriggers, includeInactive: true);
        else
            Owner.GetComponents(soundTriggers);
    }

    protected override void OnEnable()
    {
        // Cues that are disabled or on an inactive object stay silent, though FadeOut stops them
        // all alike.
        foreach (var sound in soundTriggers)
            if (sound.Enabled && sound.Owner.IsActive)
                sound.Play();
        follower?.OnReachedEnd += FadeOut;
        follower?.OnBeforeDespawn += FadeOut;
    }

    protected override void OnDisable()
    {
        FadeOut();
        follower?.OnReachedEnd -= FadeOut;
        follower?.OnBeforeDespawn -= FadeOut;
    }

    void OnTouched()
    {
        if (fadeOnCollision)
            FadeOut();
    }

    void FadeOut()
    {
        foreach (var sound in soundTriggers)
            sound.Stop();
    }
}
