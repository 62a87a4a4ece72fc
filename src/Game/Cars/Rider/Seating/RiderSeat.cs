using Dova.Art.Riders;
using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.CharacterMeta;

/// <summary>The points of a vehicle that a rider touches. Grips and feet may move with its steering and its deck.</summary>
/// <param name="Saddle">The top of a seat, the middle of a deck, or the hips of a rider who hangs.</param>
/// <param name="LeftFoot">Under the ball of the foot.</param>
public sealed record SeatAnchors(Transform Saddle, Transform? LeftFoot = null, Transform? RightFoot = null)
{
    /// <summary>The middle of the bar inside the fist.</summary>
    public Transform? LeftGrip { get; init; }

    public Transform? RightGrip { get; init; }

    /// <summary>Its place in its parent shifts the hips.</summary>
    public Transform? Sway { get; init; }
}

/// <summary>
/// Turns the <see cref="Posture"/> that clips write below it into targets for the rider's body: a limb that holds on goes to its
/// place on the vehicle, a free one to where the clip wants it. So one clip fits every vehicle.
/// </summary>
[ExecutionOrder(AfterTheRig)]
public sealed class RiderSeat : Component
{
    const int AfterTheRig = 50;

    static readonly Vector3 BallOfFoot = new(0, -Skeleton.SoleDepth, 0.070f);
    static readonly Quaternion LeftFist = Fist(-1), RightFist = Fist(1);

    public CharacterRigSocket socket = null!;
    public PostureNodes posture = null!;
    public Transform? sway;
    public Hold leftGrip = null!, rightGrip = null!, leftFoot = null!, rightFoot = null!;

    /// <param name="rest">How he sits until an animator says otherwise.</param>
    public static CharacterRigSocket Build(SceneObject parent, SeatAnchors anchors, Posture? rest = null)
    {
        var seat = new SceneObject("Rider seat", parent, active: false);
        seat.Transform.Position = anchors.Saddle.Position;
        var nodes = new PostureNodes(seat, rest ?? Postures.Ride);
        var socket = seat.AddComponent<CharacterRigSocket>();
        (socket.bodyTarget, socket.chestAim, socket.headAim) = (Node("Body target"), nodes.Chest, nodes.Head);
        (socket.leftArm, socket.rightArm) = (Targets("Left arm", reach: 0.22f), Targets("Right arm", reach: 0.22f));
        (socket.leftLeg, socket.rightLeg) = (Targets("Left leg"), Targets("Right leg"));
        socket.inertiaBodies = [nameof(Bone.Pelvis), nameof(Bone.Head)];
        socket.inertia = seat.AddComponent<Inertia>(inertia => inertia.Bodies =
            [new() { Frequency = 3.2f, Limit = 0.035f }, new() { Frequency = 2.2f, Limit = 0.08f }]);
        seat.AddComponent<RiderSeat>(rider =>
        {
            (rider.socket, rider.posture, rider.sway) = (socket, nodes, anchors.Sway);
            (rider.leftGrip, rider.rightGrip) = (HoldOn(anchors.LeftGrip, -0.3f, 0), HoldOn(anchors.RightGrip, 0.3f, 0));
            (rider.leftFoot, rider.rightFoot) = (HoldOn(anchors.LeftFoot, -0.12f, -0.68f), HoldOn(anchors.RightFoot, 0.12f, -0.68f));
        });
        seat.SetActive(true);
        return socket;

        Transform Node(string name) => new SceneObject(name, seat).Transform;

        LimbTargets Targets(string name, float reach = 0) =>
            new() { target = Node($"{name} target"), goal = Node($"{name} goal"), reach = reach };

        Hold HoldOn(Transform? anchor, float x, float y) => new()
        {
            Anchor = anchor,
            Straight = anchor == null ? Quaternion.Identity : Quaternion.Conjugate(anchor.Rotation) * seat.Transform.Rotation,
            Hanging = new Vector3(x, y, 0.05f),
        };
    }

    protected override void OnCreate() => socket.Bound += Settle;

    protected override void OnLateUpdate()
    {
        if (socket.Biped is { IsActiveAndEnabled: true } biped)
            PlaceTargets(biped);
    }

    /// <summary>A rival far ahead isn't posed frame by frame, and must not stand on his saddle.</summary>
    void Settle()
    {
        PlaceTargets(socket.Biped!);
        socket.Biped!.Solve();
    }

    void PlaceTargets(FullBodyIK biped)
    {
        var toSeat = Transform.WorldToLocal;
        var hips = posture.Hips.LocalPosition + (sway?.LocalPosition ?? default);
        socket.bodyTarget!.SetLocalPose(hips, posture.Hips.LocalRotation);
        var (hands, feet) = (posture.HandsOff.LocalPosition, posture.FeetOff.LocalPosition);
        Place(biped.LeftArm, posture.LeftHand, leftGrip, hands.X, LeftFist, Gloves.BarCentre * new Vector3(-1, 1, 1));
        Place(biped.RightArm, posture.RightHand, rightGrip, hands.Y, RightFist, Gloves.BarCentre);
        Place(biped.LeftLeg, posture.LeftFoot, leftFoot, feet.X, posture.LeftFoot.Reach.LocalRotation, BallOfFoot);
        Place(biped.RightLeg, posture.RightFoot, rightFoot, feet.Y, posture.RightFoot.Reach.LocalRotation, BallOfFoot);

        void Place(IKLimb limb, LimbNodes nodes, Hold hold, float off, Quaternion turn, Vector3 contact)
        {
            var held = hips + Vector3.Transform(hold.Hanging, posture.Hips.LocalRotation);
            var grip = 0f;
            off = Numbers.Clamp01(off);
            if (hold.Anchor is { } anchor)
            {
                grip = 1 - off;
                var tilt = Quaternion.Conjugate(Transform.Rotation) * anchor.Rotation * hold.Straight;
                turn = Quaternion.Slerp(turn, tilt * turn, grip);
                held = Vector3.Transform(anchor.Position, toSeat) - Vector3.Transform(contact, turn);
            }
            var end = held * (1 - off) + hips * off + nodes.Reach.LocalPosition;
            limb.Effector.Target!.SetLocalPose(end, turn);
            // Far enough for only its direction to count.
            limb.BendGoal!.LocalPosition = hips + nodes.Bend.LocalPosition * 20;
            limb.Pull = grip * grip;
            if (limb.Girdle != null)
                limb.Effector.RotationWeight = grip;
        }
    }

    /// <summary>Round a bar that is swept back a little.</summary>
    static Quaternion Fist(float side) => Rotations.Look(-new Vector3(side, 0.02f, -0.20f), -new Vector3(0, -0.45f, 0.89f));

    /// <summary>Where a hand or foot holds on.</summary>
    public sealed class Hold
    {
        public Transform? Anchor;

        /// <summary>Takes back how the anchor is turned while the vehicle goes straight.</summary>
        public Quaternion Straight;

        /// <summary>Beside the pelvis, for a vehicle that has nothing to hold.</summary>
        public Vector3 Hanging;
    }
}
