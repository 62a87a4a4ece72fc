/*
 * Swings one point, the tip, around the root of the tail while the ragdoll is active, and turns
 * the tail bone towards it. It runs in the late update and starts afresh after each recovery.
 */
using Dova.Core;
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.CharacterMeta;

/// <summary>The ponytail of a rider who has come off his bike: no wind holds it up any more, so it swings, falls and comes to lie.</summary>
public sealed class LooseHair : Component
{
    const float Length = 0.3f, Thickness = 0.05f, Drag = 3;

    /// <summary>Around the head, which hair doesn't pass through.</summary>
    const float Skull = 0.21f;

    static readonly Vector3 Hanging = Vector3.Normalize(new(0, -0.29f, -0.1f)), SkullCentre = new(0, 0.165f, -0.01f);

    [Authored] internal RagdollController ragdoll = null!;
    [Authored] internal Transform tail = null!;

    Vector3 tip, speed;
    bool isLoose;

    protected override void OnLateUpdate()
    {
        if (!ragdoll.IsActive)
        {
            isLoose = false;
            return;
        }
        var (head, root, step) = (tail.Parent!, tail.Position, Time.DeltaTime);
        // Starts at rest from where the tail points now, so the hair doesn't jump.
        if (!isLoose)
            (tip, speed, isLoose) = (root + Vector3.Transform(Hanging, tail.Rotation) * Length, Vector3.Zero, true);
        // Swing divides by the step.
        if (step > 0)
            Swing(head, root, step);
        // Built anew from the head's rotation, so no twist adds up.
        tail.Rotation = Rotations.FromTo(Vector3.Transform(Hanging, head.Rotation), tip - root) * head.Rotation;
    }

    void Swing(Transform head, Vector3 root, float step)
    {
        var before = tip;
        speed = (speed + PhysicsWorld.Gravity * step) * MathF.Exp(-Drag * step);
        tip += speed * step;
        var middle = head.TransformPoint(SkullCentre);
        if (Vector3.Distance(tip, middle) < Skull)
            tip = middle + Vectors.Normalize(tip - middle) * Skull;
        // Comes after the push out of the skull, which changes the length.
        tip = root + Vectors.Normalize(tip - root) * Length;
        // Reaches from 0.3 above the root to 0.6 below it.
        if (PhysicsWorld.Raycast(root + Vector3.UnitY * Length, -Vector3.UnitY, Length * 3, LayerMask.OfLayer(GameLayers.Road), out var road)
            && tip.Y < road.Point.Y + Thickness)
            tip.Y = road.Point.Y + Thickness;
        // Taken from the way really gone, so a blocked fall gathers no speed.
        speed = (tip - before) / step;
    }
}
