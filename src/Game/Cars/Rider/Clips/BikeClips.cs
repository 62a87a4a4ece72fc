using Dova.Core.Cars;
using Dova.Engine.Animation;
using static Dova.CharacterMeta.Postures;
using static Dova.CharacterMeta.States;

namespace Dova.CharacterMeta;

/// <summary>The rider on the bike.</summary>
static class BikeClips
{
    /// <summary>He is short for his bike: he slides half off the saddle to get a toe on the road.</summary>
    static readonly Posture FootDown = Ride with
    {
        Hips = new(-0.13f, 0.06f, 0.05f), Pelvis = new(8, -10, 16), Chest = new(24, 6, -10),
        LeftFoot = Limb.Free(-0.24f, -0.76f, 0.05f), LeftFootTurn = new(34, -22, 0), LeftKnee = new(-0.4f, 0, 1),
        RightKnee = new(0.3f, 0.6f, 0.8f),
    };

    /// <summary>Flat on the tank with his seat in the wind.</summary>
    static readonly Posture Flat = Tuck with
    {
        Hips = new(0, 0.29f, -0.10f), Pelvis = new(88, 0, 0), Chest = new(100, 0, 0), Head = new(24, 0, 0), Knees = new(0.1f, -0.2f, 1),
    };

    /// <summary>The bike has gone ahead without him.</summary>
    static readonly Posture Yanked = Flat with
    {
        Hips = new(0, 0.36f, -0.24f), Pelvis = new(84, 0, 0), Chest = new(66, 0, 0), Head = new(-8, 0, 0),
        LeftFoot = Limb.Free(-0.36f, 0.16f, -0.58f), RightFoot = Limb.Free(0.36f, -0.06f, -0.62f), FootTurns = new(110, 0, 0),
        Knees = new(0.3f, -1, 0.3f),
    };

    /// <summary>The flight takes longer than he thought: he lets the pegs go and beats his legs like wings.</summary>
    static readonly Posture WingsUp = Air with
    {
        Hips = new(0, 0.42f, -0.02f), Pelvis = new(42, 0, 0), Chest = new(60, 0, 0), Head = new(-6, 0, 0),
        Feet = Limb.Free(0.60f, 0.06f, -0.12f), FootTurns = new(60, 50, 0), Knees = new(0.1f, 0.7f, 0.7f),
    };

    static readonly Posture WingsDown = WingsUp with
    {
        Hips = new(0, 0.47f, -0.02f), Feet = Limb.Free(0.40f, -0.46f, -0.16f), FootTurns = new(30, 30, 0), Knees = new(0.6f, 0.3f, 0.7f),
    };

    public static AnimatorLayer Riding() => TellWork(new("Riding",
        State(RiderClip.Loop("Rest", 7, FootDown, FootDown.Looking(4, 52), FootDown.Looking(2, 46).Moved(0, 0.006f, 0, -3), FootDown,
                FootDown.Looking(16, -4).Moved(0, 0, 0, 4), FootDown.Looking(0, -48), FootDown.Looking(2, -40)),
            To("Ride", 0.3f, Not("Stop"))),
        Hanging("Ride", Ride, To("Rest", 0.35f, Is("Stop")), To("Tuck", 0.45f, Is("PushPedals"), Above("ForwardSpeed", 9)),
            To("Cruise", 0.5f, Above("ForwardSpeed", 16))),
        Hanging("Cruise", Cruise, [.. Sliding(), To("Tuck", 0.4f, Is("PushPedals")), To("Ride", 0.5f, Below("ForwardSpeed", 13))]),
        Hanging("Tuck", Tuck, [.. Sliding(), To("Cruise", 0.7f, Not("PushPedals")), To("Ride", 0.4f, Below("ForwardSpeed", 7))]),
        Drifting(),
        State(RiderClip.Of("Yank", 0.7f, (0, Tuck), (0.16f, Yanked), (0.32f, Yanked.Mirrored()), (0.48f, Yanked), (0.7f, Flat)),
            Then("Boost", 0.1f)),
        Leaning("Boost", "Hang", Hung(Tuck).Mirrored(), Flat, Hung(Tuck), To("Cruise", 0.5f, Not("IsBoosting"))),
        // Most flights are hops that are over before he is up.
        State(RiderClip.Of("Air", 2.7f, [(0, Cruise), (0.35f, Air), (0.7f, Air.Moved(0, -0.02f, -0.03f, 6, 8)), .. Flapping(from: 0.9f, beats: 4),
                (2.3f, Air.Looking(26, 0)), (2.7f, Air.Looking(4, 0))]),
            To("Boost", 0.14f, Is("IsGrounded"), Is("IsBoosting")), To("Cruise", 0.14f, Is("IsGrounded"))))
    {
        AnyState = [To("Air", 0.15f, Not("IsGrounded"), Not("Stop"))],
    });

    public static AnimatorLayer Landing() => States.Landing(Cruise,
        Cruise.Moved(0, -0.045f, -0.03f, chest: 20, head: 22) with { Elbows = new(1.5f, 0.6f, -0.2f), Knees = new(1.2f, 0.35f, 0.9f) });

    /// <summary>Sits back, out of the way of a camera between his eyes.</summary>
    public static AnimatorLayer FirstPerson() =>
        new("First person", State(RiderClip.Loop("First person", 1, Ride.Moved(0, 0, -0.12f, chest: 4, head: -6)))) { Weight = 0 };

    static IEnumerable<(float Time, Posture Posture)> Flapping(float from, int beats)
    {
        const float Beat = 0.28f;
        return Enumerable.Range(0, 2 * beats).Select(i => (from + i * Beat / 2, i % 2 == 0 ? WingsUp : WingsDown));
    }

    /// <summary>The bike is told whether he works for speed: it sounds different then.</summary>
    static AnimatorLayer TellWork(AnimatorLayer layer)
    {
        foreach (var state in layer.States)
        {
            var call = state.Name is "Tuck" or "Yank" or "Boost"
                ? nameof(BikeRig.StartPedalingAnimationEvent) : nameof(BikeRig.StopPedalingAnimationEvent);
            foreach (var clip in state.Blend.Select(entry => entry.Clip).Append(state.Clip).OfType<AnimationClip>())
            {
                // Once he has settled into it: the state that he leaves still calls while it fades.
                clip.Call(clip.IsLooping ? 0.7f : 0.2f, call);
            }
        }
        return layer;
    }

    static AnimatorState Hanging(string name, Posture straight, params StateTransition[] transitions) =>
        Leaning(name, "Hang", Hung(straight).Mirrored(), straight, Hung(straight), [To("Yank", 0.08f, Is("IsBoosting")), .. transitions]);

    static StateTransition[] Sliding() => [To("Drift", 0.2f, Above("Drift", 0.3f)), To("Drift", 0.2f, Below("Drift", -0.3f))];

    /// <summary>Sits up on the outer edge of the saddle, the inner foot out ahead.</summary>
    static AnimatorState Drifting()
    {
        var right = Ride with
        {
            Hips = new(-0.03f, 0.108f, 0.08f), Pelvis = new(10, 10, 6), Chest = new(38, 12, 10), Head = new(4, 24, 16),
            RightFoot = Limb.Free(0.44f, -0.38f, 0.44f), RightFootTurn = new(-30, 20, 0), RightKnee = new(0.4f, 1, 0.4f),
            LeftElbow = new(-1, 0.4f, -0.3f),
        };
        return Leaning("Drift", "Hang", right.Mirrored(), Cruise, right, To("Cruise", 0.3f, Below("Drift", 0.15f), Above("Drift", -0.15f)));
    }

    /// <summary>Into a bend to the right: off the saddle, the inner knee at the road, the eyes level.</summary>
    static Posture Hung(Posture straight) => straight with
    {
        Hips = straight.Hips + new Vector3(0.15f, -0.03f, 0),
        Pelvis = straight.Pelvis + new Vector3(0, 6, -14),
        Chest = straight.Chest + new Vector3(2, 14, -12),
        Head = straight.Head + new Vector3(0, 20, 22),
        RightKnee = new(1, 0.05f, 0.3f), RightFootTurn = new(28, 48, 0), RightElbow = new(0.6f, -1, -0.1f),
        LeftKnee = new(-0.22f, 0.4f, 0.9f), LeftElbow = new(-0.7f, -0.1f, -0.4f),
    };
}
