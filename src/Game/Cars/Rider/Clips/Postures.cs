/*
 * Gives the base posture for each way of riding, standing, boarding or gliding, from which the
 * clip builders derive their key poses. A posture built by "with" copies its source and replaces
 * just the members it names. Static fields are set in the order they are written, so a source has
 * to stand above what is derived from it: Ride, then Cruise, then Tuck. A limb that is not
 * mentioned keeps the default Limb, whose Off and Reach are zero, and so holds on in its usual
 * place.
 */
namespace Dova.CharacterMeta;

/// <summary>How a rider holds himself on each vehicle; clips start from these.</summary>
public static class Postures
{
    /// <summary>Upright on the bike.</summary>
    public static readonly Posture Ride = new()
    {
        Hips = new(0, 0.108f, 0.02f), Pelvis = new(12, 0, 0), Chest = new(36, 0, 0), Head = new(2, 0, 0),
        FootTurns = new(12, 12, 0), Elbows = new(0.55f, -0.7f, -0.45f), Knees = new(0.24f, 0.35f, 0.9f),
    };

    /// <summary>
    /// The turns are absolute and replace those of Ride: the chest is at 62 degrees, not 36 + 62.
    /// Hands and feet stay on grips and pegs, as in Ride.
    /// </summary>
    public static readonly Posture Cruise = Ride with
    {
        Hips = new(0, 0.112f, -0.05f), Pelvis = new(30, 0, 0), Chest = new(62, 0, 0), Head = new(8, 0, 0),
        FootTurns = new(20, 8, 0), Elbows = new(0.55f, -0.8f, -0.2f), Knees = new(0.2f, 0.35f, 0.9f),
    };

    /// <summary>Chin over the tank.</summary>
    public static readonly Posture Tuck = Cruise with
    {
        Hips = new(0, 0.13f, -0.13f), Pelvis = new(52, 0, 0), Chest = new(82, 0, 0), Head = new(16, 0, 0),
        FootTurns = new(30, 5, 0), Elbows = new(0.22f, -1, -0.1f), Knees = new(0.17f, 0.2f, 0.9f),
    };

    /// <summary>Standing on the pegs, elbows up.</summary>
    public static readonly Posture Air = Ride with
    {
        Hips = new(0, 0.30f, 0.10f), Pelvis = new(20, 0, 0), Chest = new(38, 0, 0), Head = new(10, 0, 0),
        FootTurns = new(22, 10, 0), Elbows = new(1, 0.35f, -0.3f), Knees = new(0.3f, 0, 0.9f),
    };

    /// <summary>On his own feet, at ease.</summary>
    public static readonly Posture Stand = new()
    {
        Hips = new(0, 0.832f, 0), Pelvis = new(2, 0, 0), Chest = new(0, 0, 0), Head = new(0, 0, 0),
        Hands = Limb.Free(0.32f, -0.055f, 0.06f), FootTurns = new(0, 12, 0),
        Elbows = new(0.35f, 0, -1), Knees = new(0.2f, 0, 1),
    };

    /// <summary>Sideways on a board, left foot ahead.</summary>
    public static readonly Posture Board = new()
    {
        Hips = new(-0.05f, 0.72f, 0), Pelvis = new(14, 68, 0), Chest = new(22, 48, 0), Head = new(4, 8, 0),
        LeftHand = Limb.Free(-0.17f, 0.07f, 0.47f), RightHand = Limb.Free(0.38f, 0.03f, -0.24f),
        LeftFootTurn = new(0, 55, 0), RightFootTurn = new(0, 92, 0),
        LeftElbow = new(-0.8f, -0.3f, -0.3f), RightElbow = new(-0.5f, -0.1f, -0.8f),
        LeftKnee = new(0.7f, 0, 0.7f), RightKnee = new(1, 0, 0.05f),
    };

    /// <summary>
    /// The feet keep their hold and their turns from Board while the hips drop from 0.72 to 0.50,
    /// which is what bends the knees.
    /// </summary>
    public static readonly Posture BoardAir = Board with
    {
        Hips = new(-0.09f, 0.50f, -0.02f), Pelvis = new(28, 70, 0), Chest = new(42, 55, 0), Head = new(14, 14, 0),
        LeftHand = Limb.Free(-0.22f, 0.50f, 0.48f), RightHand = Limb.Free(0.42f, 0.38f, -0.36f),
    };

    /// <summary>
    /// The foot turns are set one by one because they are no mirror images: FootTurns with 24 would
    /// turn the left foot to -24 instead of -4.
    /// </summary>
    public static readonly Posture Scooter = new()
    {
        Hips = new(0, 0.76f, -0.16f), Pelvis = new(14, 8, 0), Chest = new(24, 0, 0), Head = new(2, 0, 0),
        LeftFootTurn = new(0, -4, 0), RightFootTurn = new(0, 24, 0), Elbows = new(0.6f, -0.7f, -0.4f), Knees = new(0.15f, 0, 1),
    };

    /// <summary>
    /// Foot turns come from Scooter. Knees at x 0.55 put the right one at 0.55 and the left at
    /// -0.55, so both spread.
    /// </summary>
    public static readonly Posture ScooterAir = Scooter with
    {
        Hips = new(0, 0.58f, -0.26f), Pelvis = new(32, 0, 0), Chest = new(36, 0, 0), Head = new(6, 0, 0),
        Elbows = new(1, 0.1f, -0.3f), Knees = new(0.55f, 0, 1),
    };

    /// <summary>Flat under the wing.</summary>
    public static readonly Posture Glide = new()
    {
        Pelvis = new(82, 0, 0), Chest = new(68, 0, 0), Head = new(14, 0, 0),
        Hands = Limb.Free(0.42f, -0.15f, 0.10f), LeftFoot = Limb.Free(-0.13f, 0.10f, -0.66f), RightFoot = Limb.Free(0.13f, -0.02f, -0.72f),
        FootTurns = new(140, 0, 0), Elbows = new(0.6f, 0.7f, 0.3f), Knees = new(0.3f, -1, 0.2f),
    };
}
