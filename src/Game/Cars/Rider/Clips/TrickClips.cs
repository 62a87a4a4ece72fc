/*
 * Builds the trick layer of each vehicle. Every vehicle supplies seven poses, and Layer turns each
 * into a state that is entered from a waiting state when the trick parameter equals its place,
 * counted from 1. Clip makes the movement: from the air posture into the pose, a short hold, and
 * back, with an event at the end. Bike and scooter share their poses through AtHandlebar, while
 * the board has its own and the wing repeats one.
 */
using Dova.Engine.Animation;
using static Dova.CharacterMeta.States;
using static Dova.Core.Cars.VehicleRigTricksController;

namespace Dova.CharacterMeta;

/// <summary>What the rider does in a trick. The poses of a vehicle stand in the order of the tricks' animator ids.</summary>
public static class TrickClips
{
    /// <summary>Seconds. He is nearly back on his seat when the next trick may begin.</summary>
    const float Length = 0.8f, Struck = 0.2f, Released = 0.5f, Seated = 0.74f;

    public static AnimatorLayer Bike() => AtHandlebar(Postures.Air, Vector3.Zero);

    /// <summary>
    /// The offset moves the poses that are placed by the handlebar: the straddle has its hips at
    /// (0, 0.42, 0.1) on the bike and at (0, 1.09, -0.22) here.
    /// </summary>
    public static AnimatorLayer Scooter() => AtHandlebar(Postures.ScooterAir, new Vector3(0, 0.67f, -0.32f));

    public static AnimatorLayer Board()
    {
        var air = Postures.BoardAir;
        var arch = air with
        {
            Hips = new(0.06f, 0.68f, 0), Pelvis = new(-8, 70, 0), Chest = new(-30, 60, 0), Head = new(-30, 40, 0),
            LeftHand = Limb.Free(-0.34f, 0.78f, 0.3f), RightHand = Limb.Free(-0.14f, 0.78f, -0.42f),
        };
        var noseGrab = air with
        {
            Hips = new(-0.08f, 0.36f, -0.04f), Pelvis = new(45, 50, 0), Chest = new(78, 35, 0), Head = new(30, 10, 0),
            LeftHand = Limb.Free(0.08f, -0.3f, 0.45f), RightHand = Limb.Free(0.4f, 0.5f, -0.1f),
        };
        var whirl = air with
        {
            Hips = new(0, 0.72f, 0), Pelvis = new(4, 70, 0), Chest = new(0, 70, 0), Head = new(-8, 60, 0),
            LeftHand = Limb.Free(-0.22f, 0.46f, 0.62f), RightHand = Limb.Free(0.22f, 0.46f, -0.62f),
        };
        var toeGrab = air with
        {
            Hips = new(-0.14f, 0.36f, 0), Pelvis = new(40, 80, 0), Chest = new(62, 80, -22), Head = new(10, 40, 0),
            LeftHand = Limb.Free(0.1f, 0.72f, 0.4f), RightHand = Limb.Free(0.3f, -0.3f, -0.06f),
        };
        // Starts from Stand, not from air, so that he faces ahead instead of sideways, with elbows
        // and knees to match. Setting Feet takes both off the deck.
        var star = Postures.Stand with
        {
            Hips = new(0, 1.15f, 0), Chest = new(-10, 0, 0), Head = new(-18, 0, 0),
            Hands = Limb.Free(0.56f, 0.7f, 0), Feet = Limb.Free(0.5f, -0.55f, 0), FootTurns = new(40, 30, 0),
        };
        // Ids 3 and 4 share a pose, as do 5 and 6. Dropping a repeat would move the star away from
        // id 7.
        return Layer(air, arch, noseGrab, whirl, whirl, toeGrab, toeGrab, star);
    }

    /// <summary>A wing can't be turned, so whatever is asked he swims a stroke.</summary>
    public static AnimatorLayer Wing() => Layer(Postures.Glide, [.. Enumerable.Repeat(Postures.Glide with
    {
        Head = new(-10, 50, 0), Hands = Limb.Free(0.55f, -0.02f, 0.62f), Feet = Limb.Free(0.56f, 0, -0.46f),
    }, 7)]);

    /// <param name="bar">From where a bike has its handlebar to where this vehicle has it.</param>
    static AnimatorLayer AtHandlebar(Posture air, Vector3 bar)
    {
        var straddle = air with
        {
            Hips = bar + new Vector3(0, 0.42f, 0.1f), Pelvis = new(22, 0, 0), Chest = new(44, 0, 0), Head = new(-24, 0, 0),
            Feet = Limb.Free(0.74f, -0.02f, 0.14f), FootTurns = new(-10, 60, 0), Knees = new(0.1f, 1, 0.4f),
        };
        var stretch = air with
        {
            Hips = bar + new Vector3(0, 0.42f, -0.2f), Pelvis = new(92, 0, 4), Chest = new(68, 0, 2), Head = new(2, 0, 0),
            LeftFoot = Limb.Free(-0.17f, 0.26f, -0.62f), RightFoot = Limb.Free(0.17f, 0.1f, -0.7f), FootTurns = new(140, 6, 0),
            Elbows = new(0.5f, -0.9f, -0.2f), Knees = new(0.35f, -1, 0.1f),
        };
        // Only the right hand and foot let go; the left ones keep the hold they have in air. The
        // hips are placed from air, not from the bar, so this fits either vehicle without the
        // offset.
        var sideKick = air with
        {
            Hips = air.Hips + new Vector3(0.08f, 0.02f, 0.04f), Pelvis = new(0, 14, 16), Chest = new(22, 4, 0), Head = new(2, 32, -4),
            RightHand = Limb.Free(0.44f, 0.76f, 0.08f), RightElbow = new(0.6f, -0.5f, -0.4f),
            RightFoot = Limb.Free(0.68f, -0.05f, 0.26f), RightFootTurn = new(-30, 40, 0), RightKnee = new(0.2f, 0.9f, 0.4f),
        };
        var noHands = air with
        {
            Hips = air.Hips + new Vector3(0, 0.02f, 0.08f), Pelvis = new(2, 0, 0), Chest = new(-8, 0, 0), Head = new(-16, 0, 0),
            Hands = Limb.Free(0.64f, 0.56f, -0.08f), Elbows = new(0.2f, -1, -0.4f),
        };
        // The hands keep their hold from air while the pelvis pitches to 145 degrees, past upside
        // down level, with the hips 0.84 above the bar offset.
        var handstand = air with
        {
            Hips = bar + new Vector3(0, 0.84f, 0.14f), Pelvis = new(145, 0, 0), Chest = new(125, 0, 0), Head = new(55, 0, 0),
            Feet = Limb.Free(0.38f, 0.58f, -0.2f), FootTurns = new(170, 0, 0), Elbows = new(1, 0, -0.4f), Knees = new(0.4f, -0.3f, -1),
        };
        // Ids 3 and 4 are the kick to the left and to the right. Ids 5 and 6 differ only in the
        // head, which Looking replaces outright: 40 degrees left, then right.
        return Layer(air, straddle, stretch, sideKick.Mirrored(), sideKick, noHands.Looking(-10, -40, 10), noHands.Looking(-10, 40, -10), handstand);
    }

    static AnimatorLayer Layer(Posture air, params Posture[] poses)
    {
        // These states get no transitions, so nothing in this layer's own wiring leads out of a
        // trick.
        AnimatorState[] tricks = [.. poses.Select((pose, i) => new AnimatorState($"Trick {i + 1}", Clip(air, pose)) { SpeedParameter = SpeedParameter })];
        // A loop of one posture comes out as constant curves, so he simply holds air. The fade of
        // 0 s starts a trick at once, and a parameter of 0 matches none.
        var waiting = State(RiderClip.Loop(EndState, 1, air), [.. tricks.Select((trick, i) => To(trick.Name, 0, Equal(TrickParameter, i + 1)))]);
        // With weight 0 the layer does not show until its weight is raised.
        return new("Tricks", [waiting, .. tricks]) { Weight = 0 };
    }

    /// <summary>
    /// Strikes the pose at 0.2 s, drifts 2 cm up and 4 degrees back until 0.5 s so that he does not
    /// freeze, and is in air again at 0.74 s. The last 0.06 s hold that posture before the event at
    /// 0.8 s.
    /// </summary>
    static AnimationClip Clip(Posture air, Posture pose) =>
        RiderClip.Of("Trick", Length, (0, air), (Struck, pose), (Released, pose.Moved(0, 0.02f, 0, chest: -4)), (Seated, air))
            .Call(Length, nameof(Core.Cars.VehicleRigTricksController.TrickEndAnimationEvent));
}
