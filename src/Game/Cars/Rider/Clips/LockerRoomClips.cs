/*
 * Builds the layer for a rider who stands: a long idle, two fidgets and a jump for joy. Entering
 * "Idle" makes the selector draw an index, which decides the fidget that follows, and each fidget
 * leads back to "Idle" for a new draw. "Joy" can break in from any state and returns to "Idle"
 * too. The clips begin and end in Stand, which keeps the blends between them small.
 */
using Dova.Engine.Animation;
using static Dova.CharacterMeta.Postures;
using static Dova.CharacterMeta.States;

namespace Dova.CharacterMeta;

/// <summary>The rider on the turntable.</summary>
static class LockerRoomClips
{
    /// <summary>
    /// The selector writes to this parameter when it is given no name, so the transitions out of
    /// "Idle" have to test the same one.
    /// </summary>
    const string Fidget = RandomIntTransitionSelector.DEFAULT_PARAMETER;

    static readonly Posture OnLeft =
        Stand with { Hips = new(-0.028f, 0.826f, 0), Pelvis = new(2, 4, -4), Chest = new(-1, -3, 3), Head = new(0, -4, -2) };
    /// <summary>
    /// Shared by "Look at shoes" and "Joy": a change here shows in both.
    /// </summary>
    static readonly Posture Akimbo =
        Stand with { Chest = new(-6, 0, 0), Hands = Limb.Free(0.22f, 0.10f, 0.02f), Elbows = new(1, 0.1f, -0.5f) };

    public static AnimatorLayer Layer()
    {
        // Only the lean to the left is written out; mirrored, it serves for the other side from
        // 4.6 seconds on. The small moves of 0.005 keep him from freezing while he leans.
        var idle = State(
            RiderClip.Of("Idle", 7, (0, Stand), (1.2f, OnLeft), (2.4f, OnLeft.Moved(0, 0.005f, 0, -3, -2)), (3.4f, OnLeft),
                (4.6f, OnLeft.Mirrored()), (5.8f, OnLeft.Mirrored().Moved(0, 0.005f, 0, -3, -2)), (7, Stand)),
            Then("Look at shoes", 0.4f, Equal(Fidget, 0)), Then("Stretch", 0.4f, Equal(Fidget, 1)));
        // minIndex stays 0, so the draw is 0 or 1, one for each transition above. Another fidget
        // needs a higher maxIndex and a transition that tests for the new value.
        idle.Behaviours = [new RandomIntTransitionSelector { maxIndex = 1 }];
        return new("Standing", idle, State(LookAtShoes(), Then("Idle", 0.4f)), State(Stretch(), Then("Idle", 0.4f)),
            State(Joy(), Then("Idle", 0.3f)))
        {
            AnyState = [To("Joy", 0.12f, Is("Joy"))],
        };
    }

    static AnimationClip LookAtShoes()
    {
        var heel = Akimbo with
        {
            Hips = new(-0.05f, 0.81f, -0.02f), Chest = new(16, 14, 0), Head = new(38, 22, 0),
            RightFoot = Limb.Shifted(0.06f, 0.07f, 0.16f), RightFootTurn = new(-28, 0, 0),
        };
        // Differs from heel only in the turn of the right foot, so going to and fro between them
        // every half second swivels the foot and leaves the body still.
        var turned = heel with { RightFootTurn = new(-28, 48, 0) };
        return RiderClip.Of("Look at shoes", 3.6f, (0, Stand), (0.7f, heel), (1.2f, turned), (1.7f, heel), (2.2f, turned),
            (2.8f, Akimbo.Looking(-6, 0)), (3.6f, Stand));
    }

    static AnimationClip Stretch()
    {
        var up = Stand with { Chest = new(-10, 0, 0), Head = new(-16, 0, 0), Hands = Limb.Free(0.30f, 0.80f, 0), Elbows = new(1, 0, -0.3f) };
        var side = up with
        {
            Hips = new(-0.05f, 0.82f, 0), Chest = new(-4, 0, -24), Head = new(-6, 0, -26),
            LeftHand = Limb.Free(0, 0.88f, 0), RightHand = Limb.Free(0.58f, 0.60f, 0),
        };
        // Comes between Stand and the raised arms, both on the way up and on the way down, so that
        // the hands travel out at the sides.
        var wide = Stand with { Hands = Limb.Free(0.56f, 0.32f, 0.14f), Elbows = new(0.4f, -0.4f, -1) };
        return RiderClip.Of("Stretch", 4.2f, (0, Stand), (0.45f, wide), (0.9f, up), (1.7f, side), (2.7f, side.Mirrored()), (3.2f, up),
            (3.7f, wide),
            (4.2f, Stand));
    }

    static AnimationClip Joy()
    {
        // Serves twice, as the run-up to the leap and as the landing. The hips go from 0.62 up to
        // 1.08 and back, 0.28 seconds each way.
        var crouch = Stand with
        {
            Hips = new(0, 0.62f, -0.08f), Pelvis = new(24, 0, 0), Chest = new(30, 0, 0), Head = new(8, 0, 0),
            Hands = Limb.Free(0.26f, 0.20f, 0.36f), Elbows = new(0.5f, -1, -0.3f), Knees = new(0.45f, 0, 1),
        };
        var leap = Stand with
        {
            Hips = new(0, 1.08f, 0), Chest = new(-14, 0, 0), Head = new(-20, 0, 0), Hands = Limb.Free(0.44f, 0.76f, 0), Elbows =
                new(1, -0.4f, -0.3f),
            Feet = Limb.Free(0.26f, -0.48f, -0.26f), FootTurns = new(60, 14, 0), Knees = new(0.3f, 0, 1),
        };
        return RiderClip.Of("Joy", 2.1f, (0, Stand), (0.2f, crouch), (0.48f, leap), (0.76f, crouch), (1.1f, Akimbo.Looking(-10, 14, 6)),
            (1.7f, Akimbo.Looking(-6, -8)), (2.1f, Stand));
    }
}
