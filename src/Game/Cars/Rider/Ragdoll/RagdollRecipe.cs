/*
 * Gives a rider's bones what a crash needs: a capsule and a body for each part, joints from the
 * limbs and head inwards to the pelvis, then the flail and the controller. All of it starts
 * switched off; RagdollController switches it on and calls the flail through OnActivate. Parts are
 * made from the trunk outwards, because Join needs the body that a part hangs on.
 */
using Dova.Art.Riders;
using Dova.Core;
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.CharacterMeta;

/// <summary>The eleven capsules of a rider, and the joints between them.</summary>
static class RagdollRecipe
{
    /// <summary>Elbows and knees move this far either way about a bend of 70 degrees.</summary>
    const float Hinge = 68;

    static readonly PhysicsMaterial Clothes = new() { Friction = 1, Bounciness = 0.25f };

    /// <summary>
    /// The bones must be indexed by Bone, and each may get its parts only once.
    /// </summary>
    public static void AddTo(SceneObject rider, Transform[] bones)
    {
        var pelvis = Part(Bone.Pelvis, mass: 12, radius: 0.13f, from: -0.12f, to: 0.14f);
        var chest = Part(Bone.Spine, mass: 14, radius: 0.14f, from: 0, to: 0.36f);
        Join(chest, pelvis, new(15, 0, 0), swing: 35, twist: 25);
        Join(Part(Bone.Head, mass: 6, radius: 0.16f, from: -0.01f, to: 0.33f), chest, default, swing: 50, twist: 50);
        foreach (var left in (bool[])[false, true])
        {
            // Mirrors the sideways angles: an upper arm rests at 65 on the right and at -65 on the
            // left.
            var side = left ? -1 : 1;
            var arm = Part(Bone.UpperArmR.OnSide(left), mass: 5, radius: 0.065f, from: -0.27f, to: 0.03f);
            Join(arm, chest, new(-30, 0, 65 * side), swing: 85, twist: 60);
            // Leaving out the twist makes a hinge. A rest of 70 with 68 either way bends from 2 to
            // 138 degrees, so the joint never turns backwards.
            Join(Part(Bone.ForearmR.OnSide(left), mass: 5, radius: 0.06f, from: -0.33f, to: 0.02f), arm, new(-70, 0, 0), Hinge);
            var thigh = Part(Bone.ThighR.OnSide(left), mass: 10, radius: 0.085f, from: -0.38f, to: 0.03f);
            Join(thigh, pelvis, new(-35, 0, 15 * side), swing: 65, twist: 30);
            Join(Part(Bone.ShinR.OnSide(left), mass: 7.5f, radius: 0.085f, from: -0.46f, to: 0.02f), thigh, new(70, 0, 0), Hinge);
        }
        var flail = rider.AddComponent<RagdollFlail>();
        // Added after the bodies and colliders, since its Initialize collects those it finds. The
        // factor also scales the offset: he gets 0.6 * 7 = 4.2 upwards.
        rider.AddComponent<RagdollController>(ragdoll =>
        {
            (ragdoll.forceFactor, ragdoll.velocityOffset) = (0.6f, new Vector3(0, 7, 0));
            ragdoll.OnActivate.Add(flail, limbs => limbs.Begin());
        });

        // The range runs along the bone's own y axis: -0.12 to 0.14 gives a centre of 0.01 and a
        // height of 0.26.
        RigidBody Part(Bone bone, float mass, float radius, float from, float to)
        {
            var part = bones[(int)bone].Owner;
            part.Layer = GameLayers.Ragdoll;
            part.AddComponent<CapsuleCollider>(capsule =>
            {
                (capsule.Center, capsule.Radius, capsule.Height) = (new Vector3(0, (from + to) / 2, 0), radius, to - from);
                (capsule.Material, capsule.Enabled) = (Clothes, false);
            });
            // The limit of 10 on the spin leaves room for the flail's fastest tumble of 9.
            return part.AddComponent<RigidBody>(body =>
            {
                (body.Mass, body.LinearDamping, body.AngularDamping, body.MaxAngularSpeed) = (mass, 0.8f, 4, 10);
                (body.CollisionDetection, body.IsKinematic, body.Enabled) = (CollisionDetection.Continuous, true, false);
            });
        }
    }

    /// <param name="twist">None makes it a hinge.</param>
    static void Join(RigidBody part, RigidBody to, Vector3 neutral, float swing, float twist = 0) =>
        part.Owner.AddComponent<CharacterJoint>(joint =>
        {
            (joint.ConnectedBody, joint.Neutral) = (to, Rotations.Euler(neutral));
            (joint.SwingLimit, joint.TwistLimit, joint.IsHinge) = (swing, twist, twist == 0);
        });
}
