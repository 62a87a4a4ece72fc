namespace Dova.CharacterMeta;

/// <summary>What a hand or foot does.</summary>
/// <param name="Off">0 on its grip, peg or deck; 1 free.</param>
/// <param name="Reach">Added to where it would be: for a held limb that is its hold, for a free one the hips.</param>
public readonly record struct Limb(float Off, Vector3 Reach)
{
    /// <summary>Wrist or ankle at this place from the hips. An arm is 0.47 m long, a leg 0.70.</summary>
    public static Limb Free(float x, float y, float z) => new(1, new Vector3(x, y, z));

    /// <summary>Holds on, but this far from its usual place.</summary>
    public static Limb Shifted(float x, float y, float z) => new(0, new Vector3(x, y, z));

    public Limb Mirrored() => this with { Reach = Reach with { X = -Reach.X } };
}

/// <summary>
/// A rider at one moment. Everything is in the space of his seat: x right, y up, z forward. Turns are pitch (forward), heading
/// (right) and bank (left) in degrees, and not relative to each other.
/// </summary>
public sealed record Posture
{
    /// <summary>The place of the pelvis above the saddle or deck.</summary>
    public Vector3 Hips { get; init; }

    public Vector3 Pelvis { get; init; }
    public Vector3 Chest { get; init; }
    public Vector3 Head { get; init; }
    public Limb LeftHand { get; init; }
    public Limb RightHand { get; init; }
    public Limb LeftFoot { get; init; }
    public Limb RightFoot { get; init; }
    public Vector3 LeftFootTurn { get; init; }
    public Vector3 RightFootTurn { get; init; }

    /// <summary>Where elbows and knees point. Keep them well across their limb.</summary>
    public Vector3 LeftElbow { get; init; }

    public Vector3 RightElbow { get; init; }
    public Vector3 LeftKnee { get; init; }
    public Vector3 RightKnee { get; init; }

    /// <summary>These set the right side, and the left one to its mirror image.</summary>
    public Limb Hands { init => (LeftHand, RightHand) = (value.Mirrored(), value); }

    public Limb Feet { init => (LeftFoot, RightFoot) = (value.Mirrored(), value); }
    public Vector3 FootTurns { init => (LeftFootTurn, RightFootTurn) = (OtherTurn(value), value); }
    public Vector3 Elbows { init => (LeftElbow, RightElbow) = (OtherSide(value), value); }
    public Vector3 Knees { init => (LeftKnee, RightKnee) = (OtherSide(value), value); }

    public Posture Mirrored() => new()
    {
        Hips = OtherSide(Hips),
        Pelvis = OtherTurn(Pelvis),
        Chest = OtherTurn(Chest),
        Head = OtherTurn(Head),
        LeftHand = RightHand.Mirrored(),
        RightHand = LeftHand.Mirrored(),
        LeftFoot = RightFoot.Mirrored(),
        RightFoot = LeftFoot.Mirrored(),
        LeftFootTurn = OtherTurn(RightFootTurn),
        RightFootTurn = OtherTurn(LeftFootTurn),
        LeftElbow = OtherSide(RightElbow),
        RightElbow = OtherSide(LeftElbow),
        LeftKnee = OtherSide(RightKnee),
        RightKnee = OtherSide(LeftKnee),
    };

    /// <summary>With the hips shifted, and chest and head pitched on by so many degrees.</summary>
    public Posture Moved(float x, float y, float z, float chest = 0, float head = 0) =>
        this with { Hips = Hips + new Vector3(x, y, z), Chest = Chest + Vector3.UnitX * chest, Head = Head + Vector3.UnitX * head };

    public Posture Looking(float pitch, float heading, float bank = 0) => this with { Head = new Vector3(pitch, heading, bank) };

    static Vector3 OtherSide(Vector3 place) => place with { X = -place.X };

    static Vector3 OtherTurn(Vector3 turn) => new(turn.X, -turn.Y, -turn.Z);
}
