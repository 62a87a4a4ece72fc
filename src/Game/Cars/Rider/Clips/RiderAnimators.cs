/*
 * Puts together animator controllers from the layers that the clip classes build. Each is made
 * when it is first read and then kept, so all its users share one instance. Bike, board and
 * scooter go through Of, which fixes the order of their four layers; the wing has just the first
 * two. The vehicles share one parameter list, whose names must match the strings in the
 * conditions, blends and offsets of the states. The locker room and the hair declare their own
 * parameters.
 */
using Dova.Engine.Animation;
using static Dova.CharacterMeta.States;

namespace Dova.CharacterMeta;

/// <summary>
/// The controllers for the animator of each kind of rig. Their layers: 0 riding, 1 tricks, 2 landing, 3 cheering, 4 first person.
/// </summary>
public static class RiderAnimators
{
    public static readonly int CheerParameter = Animator.Hash("Cheer");

    /// <summary>
    /// The 1 is a starting value: stopped and on the ground, which keeps the standing riders'
    /// riding layer at rest, and multipliers that leave a clip at its own pace.
    /// </summary>
    static readonly AnimatorParameter[] Parameters =
    [
        new("Stop", ParameterKind.Bool, 1),
        new("IsGrounded", ParameterKind.Bool, 1),
        new("PushSpeedMultiplier", ParameterKind.Float, 1),
        new("TrickSpeedMultiplier", ParameterKind.Float, 1),
        .. Named(ParameterKind.Bool, "IsBoosting", "Push", "PushPedals"),
        .. Named(ParameterKind.Int, "Trick", "Cheer"),
        .. Named(ParameterKind.Float, "Lean", "Hang", "Drift", "Speed", "ForwardSpeed", "RandomOffset"),
    ];

    public static AnimatorController Bike => field ??= Of("Bike", BikeClips.Riding(), TrickClips.Bike(), BikeClips.Landing(), Postures.Ride);

    /// <summary>
    /// Takes the very layers of Bike, building that first if need be, and appends one, so indices 0
    /// to 3 mean the same in both.
    /// </summary>
    public static AnimatorController BikeFirstPerson =>
        field ??= new() { Name = "Bike, first person", Parameters = Parameters, Layers = [.. Bike.Layers, BikeClips.FirstPerson()] };

    /// <summary>
    /// Cheering starts 0.04 higher than the riding posture, while landing still sinks from the
    /// posture itself.
    /// </summary>
    public static AnimatorController Board =>
        field ??= Of("Board", StandingClips.Board(), TrickClips.Board(), StandingClips.Landing(Postures.Board),
            Postures.Board.Moved(0, 0.04f, 0));

    public static AnimatorController Scooter =>
        field ??= Of("Scooter", StandingClips.Scooter(), TrickClips.Scooter(), StandingClips.Landing(Postures.Scooter), Postures.Scooter);

    public static AnimatorController Wing =>
        field ??= new() { Name = "Wing", Parameters = Parameters, Layers = [Gliding(), TrickClips.Wing()] };

    /// <summary>Idles by itself; the trigger "Joy" makes him jump.</summary>
    public static AnimatorController LockerRoom => field ??= new()
    {
        Name = "Locker room",
        Parameters = [new("Joy", ParameterKind.Trigger), new(RandomIntTransitionSelector.DEFAULT_PARAMETER, ParameterKind.Int)],
        Layers = [LockerRoomClips.Layer()],
    };

    /// <summary>
    /// For the rider's own animator, which <see cref="RiderAnimatorController"/> feeds: a ponytail streams, and flies up in a jump.
    /// </summary>
    public static AnimatorController Hair => field ??= new()
    {
        Name = "Hair",
        Parameters = [new("Speed", ParameterKind.Float), new("RiderLean", ParameterKind.Float), new("Airborn", ParameterKind.Int)],
        Layers =
        [
            new("Hair",
                new AnimatorState("Wind")
                {
                    BlendParameter = "Speed",
                    Blend = [new(0, Ponytail(0, 0)), new(1, Ponytail(48, 11))],
                    Transitions = [To("Air", 0.3f, Equal("Airborn", 2))],
                },
                new AnimatorState("Air", Ponytail(92, 14)) { Transitions = [To("Wind", 0.12f, Equal("Airborn", 0))] }),
        ],
    };

    /// <summary>
    /// Five keys 0.08 s apart, the last equal to the first so that the loop has no jump. With lift
    /// 48 and flutter 11 the pitch runs 48, 53.5, 48, 42.5, 48 while the heading runs -11, 0, 11,
    /// 0, -11, so the tail circles.
    /// </summary>
    static AnimationClip Ponytail(float lift, float flutter) => new AnimationClip("Ponytail", 0.32f, isLooping: true).Animate(
        $"{AnimationTrack.Anywhere}Head/Tail", TrackChannel.Rotation, (0, new(lift, -flutter, 0)), (0.08f, new(lift + flutter * 0.5f, 0, 0)),
        (0.16f, new(lift, flutter, 0)), (0.24f, new(lift - flutter * 0.5f, 0, 0)), (0.32f, new(lift, -flutter, 0)));

    /// <summary>
    /// The order of the layers is what gives them their indices, so a new one belongs at the end.
    /// </summary>
    static AnimatorController Of(string name, AnimatorLayer riding, AnimatorLayer tricks, AnimatorLayer landing, Posture upright) =>
        new() { Name = name, Parameters = Parameters, Layers = [riding, tricks, landing, CheerClips.Layer(upright)] };

    /// <summary>
    /// The posture and its mirror image are 0.55 s apart, so the legs, which differ in height,
    /// change places twice a loop.
    /// </summary>
    static AnimatorLayer Gliding() => new("Riding", State(RiderClip.Loop("Glide", 1.1f, Postures.Glide, Postures.Glide.Mirrored())));

    static IEnumerable<AnimatorParameter> Named(ParameterKind kind, params string[] names) =>
        names.Select(name => new AnimatorParameter(name, kind));
}
