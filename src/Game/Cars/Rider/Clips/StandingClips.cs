/*
 * Builds the riding and landing layers for riders who stand on a deck. Board and Scooter each
 * derive their poses from one base posture, have Push make the kicking clip, and hand all of it to
 * Riding, which wires the states. Ride is the hub: Rest, Boost, Push and Air all lead back to it.
 * A free foot is measured from the hips, so wherever one has to meet the road its height is worked
 * out from that of the hips.
 */
using Dova.Engine.Animation;
using static Dova.CharacterMeta.States;

namespace Dova.CharacterMeta;

/// <summary>The rider on a board or a scooter.</summary>
static class StandingClips
{
    /// <summary>How far the ankle of a foot on the road lies over the deck.</summary>
    const float BoardRoad = -0.05f, ScooterRoad = -0.10f;

    public static AnimatorLayer Board()
    {
        var ride = Postures.Board;
        // Chest pitch goes from 22 to 6, so he stands nearly upright while the board is at rest.
        var tall = ride.Moved(0.03f, 0.07f, 0, chest: -16) with
        {
            LeftHand = Limb.Free(-0.10f, -0.07f, 0.27f), RightHand = Limb.Free(0.20f, -0.07f, -0.20f),
        };
        var toes = ride with
        {
            Hips = new(0.04f, 0.62f, 0), Pelvis = new(30, 72, 0), Chest = new(46, 66, 0), Head = new(6, 26, 10),
            LeftHand = Limb.Free(-0.10f, 0.34f, 0.52f), RightHand = Limb.Free(0.52f, -0.16f, -0.16f),
        };
        var heels = ride with
        {
            Hips = new(-0.22f, 0.60f, 0), Pelvis = new(10, 60, 0), Chest = new(20, 28, 6), Head = new(2, -16, -8),
            LeftHand = Limb.Free(-0.42f, 0.04f, 0.34f), RightHand = Limb.Free(0.54f, 0.36f, 0.04f),
        };
        var low = ride with
        {
            Hips = new(-0.08f, 0.52f, -0.04f), Pelvis = new(36, 44, 0), Chest = new(62, 22, 0), Head = new(10, 4, 0),
            LeftHand = Limb.Free(-0.30f, 0.16f, -0.10f), RightHand = Limb.Free(0.22f, 0.16f, -0.26f),
            LeftElbow = new(-0.6f, 1, 0), RightElbow = new(0.5f, 1, 0),
        };
        var pushing = ride with
        {
            Hips = new(0.07f, 0.66f, 0.10f), Pelvis = new(20, 16, 0), Chest = new(34, 6, 0), Head = new(4, 0, 0),
            LeftFootTurn = new(0, 14, 0), LeftKnee = new(0.1f, 0, 1), RightKnee = new(0.15f, 0, 1), Elbows = new(0.5f, 0, -1),
        };
        // The arms swing against the kicking right foot: at swing 1, with that foot ahead, the
        // left hand is at z 0.44 and the right at -0.12; at -1 they have changed places.
        var push = Push(pushing, BoardRoad, (posture, swing) => posture with
        {
            LeftHand = Limb.Free(-0.28f, 0.04f, 0.16f + 0.28f * swing), RightHand = Limb.Free(0.30f, 0.04f, 0.16f - 0.28f * swing),
        });
        // He stands turned to the right, so a lean to the left puts him on his heels and one to
        // the right on his toes.
        return Riding(tall, (heels, ride, toes), low, push, Postures.BoardAir);
    }

    public static AnimatorLayer Scooter()
    {
        var ride = Postures.Scooter;
        // The foot is free, so 0.64, the height of the hips, is taken off: -0.74 from the hips is
        // -0.10 from the deck. Change both numbers together.
        var footDown = ride with
        {
            Hips = new(0.08f, 0.64f, -0.10f), Chest = new(10, 0, 5), RightFoot = Limb.Free(0.17f, ScooterRoad - 0.64f, -0.02f),
        };
        var right = ride with
        {
            Hips = new(0.13f, 0.66f, -0.20f), Pelvis = new(22, -8, -8), Chest = new(32, 8, 2), Head = new(2, 18, 12),
            LeftKnee = new(0.4f, 0, 1), RightKnee = new(0.8f, 0, 0.8f),
        };
        // Mirroring also swaps the foot turns, to -24 left and 4 right. The feet stay on the deck,
        // so they get their own turns back or they would twist in every lean.
        var left = right.Mirrored() with { LeftFootTurn = ride.LeftFootTurn, RightFootTurn = ride.RightFootTurn };
        var low = ride with { Hips = new(0, 0.58f, -0.34f), Pelvis = new(44, 0, 0), Chest = new(58, 0, 0), Head = new(6, 0, 0) };
        // The swing is ignored because both hands stay on the handlebar.
        var push = Push(ride with { Hips = new(0.05f, 0.63f, -0.08f), Chest = new(26, 0, 0) }, ScooterRoad, (posture, _) => posture);
        return Riding(footDown, (left, ride, right), low, push, Postures.ScooterAir);
    }

    /// <summary>
    /// Both keys share one posture apart from the sink, so only that movement is added. The class
    /// name is needed because this method hides the one in States.
    /// </summary>
    public static AnimatorLayer Landing(Posture ride) => States.Landing(ride, ride.Moved(0, -0.17f, -0.04f, chest: 22, head: 14));

    /// <summary>
    /// Boost leans to the same sides as Ride and differs only in its middle pose, low. Rest spaces
    /// four poses 1.5 s apart: ahead, a look right, ahead, a look left. Air does not loop, so a
    /// long jump holds its last pose.
    /// </summary>
    static AnimatorLayer Riding(Posture rest, (Posture Left, Posture Straight, Posture Right) ride, Posture low, AnimationClip push,
        Posture air) =>
        new("Riding",
            State(RiderClip.Loop("Rest", 6, rest, rest.Looking(4, 50), rest.Moved(0, -0.01f, 0, 2), rest.Looking(0, -36)),
                To("Ride", 0.3f, Not("Stop"))),
            Leaning("Ride", "Lean", ride.Left, ride.Straight, ride.Right,
                To("Rest", 0.35f, Is("Stop")), To("Boost", 0.2f, Is("IsBoosting")), To("Push", 0.2f, Is("Push"))),
            Leaning("Boost", "Lean", ride.Left, low, ride.Right, To("Ride", 0.4f, Not("IsBoosting"))),
            new AnimatorState("Push", push)
            {
                SpeedParameter = "PushSpeedMultiplier",
                Transitions = [To("Boost", 0.2f, Is("IsBoosting")), To("Ride", 0.25f, Not("Push"))],
            },
            State(RiderClip.Of("Air", 1.2f, (0, ride.Straight), (0.25f, air), (1.2f, air.Moved(0, 0.12f, 0, -10, 6))),
                To("Ride", 0.12f, Is("IsGrounded"))))
        {
            // A stopped rider stays in Rest even when the vehicle does not count as grounded.
            AnyState = [To("Air", 0.12f, Not("IsGrounded"), Not("Stop"))],
        };

    /// <summary>The right foot reaches ahead, treads, kicks out behind and swings forward again.</summary>
    static AnimationClip Push(Posture body, float road, Func<Posture, float, Posture> swingArms)
    {
        // Five steps in 0.55 s lie 0.11 s apart, so the event falls on the second, where lift is 0
        // and the foot meets the road. Keep its time in line with the length and the number of
        // steps.
        return RiderClip.Loop("Push", 0.55f, Step(0.07f, 0.20f, 0.30f, -10, 1), Step(-0.02f, 0, 0.08f, 0, 0.4f),
            Step(-0.04f, 0.04f, -0.30f, 35, -0.6f),
            Step(0.02f, 0.36f, -0.58f, 85, -1), Step(0.08f, 0.26f, -0.10f, 40, 0)).Call(0.11f, "OnPushAnimatorEvent");

        // Subtracting hip height and rise keeps the foot at its height over the road while the
        // body bobs. On the board the second step gives -0.05 + 0 - 0.66 + 0.02 = -0.69 from hips
        // at 0.64, so the ankle is at -0.05. The chest leans against the leg: 0.30 ahead pitches
        // it back by 6.6 degrees.
        Posture Step(float rise, float lift, float ahead, float toes, float swing) =>
            swingArms(body.Moved(0, rise, 0, chest: -ahead * 22) with
        {
            RightFoot = Limb.Free(0.14f, road + lift - body.Hips.Y - rise, ahead), RightFootTurn = new(toes, 6, 0),
        }, swing);
    }
}
