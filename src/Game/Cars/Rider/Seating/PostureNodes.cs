/*
 * Makes a "Posture" group under a seat, with a child object for each node named in Channels, and
 * sets them to a resting posture. Channels is the one table of which value goes to which node and
 * channel, and PathOf gives the path by which a track finds a node. RiderSeat reads the nodes each
 * late update and turns them into targets for the body, so whatever moves them moves the rider.
 */
using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.CharacterMeta;

/// <summary>The objects in which clips keep a <see cref="Posture"/>, so that an animator can blend it.</summary>
public sealed class PostureNodes
{
    const string Group = "Posture";

    public Transform Hips, Chest, Head;

    /// <summary>Not places: x says how far the left one has let go, y the right one.</summary>
    public Transform HandsOff, FeetOff;

    /// <summary>
    /// Only the feet have a rotation in Channels; RiderSeat turns the hands by fixed fists.
    /// </summary>
    public LimbNodes LeftHand, RightHand, LeftFoot, RightFoot;

    public PostureNodes(SceneObject seat, Posture rest)
    {
        var group = new SceneObject(Group, seat);
        // Some nodes come twice, once for position and once for rotation, so an existing one is
        // used again: 16 entries make 13 objects.
        foreach (var (name, channel, value) in Channels)
        {
            var node = (group.Find(name) ?? new SceneObject(name, group)).Transform;
            // Whatever isn't a position is written as Euler angles, so another kind of channel
            // would need a case of its own.
            if (channel == TrackChannel.Position)
                node.LocalPosition = value(rest);
            else
                node.LocalEulerAngles = value(rest);
        }
        (Hips, Chest, Head, HandsOff, FeetOff) = (Node("Hips"), Node("Chest"), Node("Head"), Node("HandsOff"), Node("FeetOff"));
        (LeftHand, RightHand) = (new(Node("LeftHand"), Node("LeftElbow")), new(Node("RightHand"), Node("RightElbow")));
        (LeftFoot, RightFoot) = (new(Node("LeftFoot"), Node("LeftKnee")), new(Node("RightFoot"), Node("RightKnee")));

        // A name that Channels lacks fails here, while the seat is being built.
        Transform Node(string name) => group.Find(name)!.Transform;
    }

    /// <summary>Which part of a posture goes where.</summary>
    public static (string Node, TrackChannel Channel, Func<Posture, Vector3> Value)[] Channels { get; } =
    [
        ("Hips", TrackChannel.Position, posture => posture.Hips),
        ("Hips", TrackChannel.Rotation, posture => posture.Pelvis),
        ("Chest", TrackChannel.Rotation, posture => posture.Chest),
        ("Head", TrackChannel.Rotation, posture => posture.Head),
        ("HandsOff", TrackChannel.Position, posture => new(posture.LeftHand.Off, posture.RightHand.Off, 0)),
        ("FeetOff", TrackChannel.Position, posture => new(posture.LeftFoot.Off, posture.RightFoot.Off, 0)),
        ("LeftHand", TrackChannel.Position, posture => posture.LeftHand.Reach),
        ("RightHand", TrackChannel.Position, posture => posture.RightHand.Reach),
        ("LeftFoot", TrackChannel.Position, posture => posture.LeftFoot.Reach),
        ("RightFoot", TrackChannel.Position, posture => posture.RightFoot.Reach),
        ("LeftFoot", TrackChannel.Rotation, posture => posture.LeftFootTurn),
        ("RightFoot", TrackChannel.Rotation, posture => posture.RightFootTurn),
        ("LeftElbow", TrackChannel.Position, posture => posture.LeftElbow),
        ("RightElbow", TrackChannel.Position, posture => posture.RightElbow),
        ("LeftKnee", TrackChannel.Position, posture => posture.LeftKnee),
        ("RightKnee", TrackChannel.Position, posture => posture.RightKnee),
    ];

    /// <summary>
    /// The group's name is part of the path, so "Hips" ends in "Posture/Hips".
    /// </summary>
    public static string PathOf(string node) => $"{AnimationTrack.Anywhere}{Group}/{node}";
}

/// <summary>
/// Reach is added to the place where the hand or foot holds on, or to the hips as it lets go. Bend
/// counts only as a direction from the hips, for the elbow or knee.
/// </summary>
public sealed class LimbNodes(Transform reach, Transform bend)
{
    public Transform Reach = reach, Bend = bend;
}
