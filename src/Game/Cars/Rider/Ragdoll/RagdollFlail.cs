using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.CharacterMeta;

/// <summary>A thrown rider doesn't go quietly: he turns head over heels and rows with arms and legs, never twice alike.</summary>
public sealed class RagdollFlail : Component
{
    const float Seconds = 1.1f;

    /// <summary>For so long obstacles let him through: he is to sail over the one that stopped his bike, not stick to it.</summary>
    const float GetawaySeconds = 0.3f;

    /// <summary>Radians a second.</summary>
    const float SlowestTumble = 5, FastestTumble = 9, Rowing = 19;

    /// <summary>How many times a second the tumble is given anew: about what the damping of the limbs takes.</summary>
    const float Keeping = 1.8f;

    /// <summary>Radians a second squared.</summary>
    const float Strength = 170;

    static readonly LayerMask Obstacles = LayerMask.Of("Obstacle");

    readonly RandomSource dice = new(0);
    RagdollController? ragdoll;
    Vector3 tumble;
    float time = Seconds;

    public void Begin()
    {
        ragdoll ??= GetComponent<RagdollController>()!;
        // By the place, so that a race that is played again goes alike.
        dice.Reseed(BitConverter.SingleToInt32Bits(Vector3.Dot(Transform.Position, Vector3.One)));
        tumble = Vector3.Normalize(Transform.Right + dice.InsideUnitSphere() * 0.8f) * dice.Range(SlowestTumble, FastestTumble);
        time = 0;
    }

    protected override void OnFixedUpdate()
    {
        if (time >= Seconds || !ragdoll!.IsActive)
            return;
        var bodies = ragdoll.Bodies;
        var middle = bodies[0].WorldCenterOfMass;
        for (var i = 0; i < bodies.Count; i++)
        {
            var body = bodies[i];
            body.ExcludeLayers = time < GetawaySeconds ? Obstacles : default;
            if (time == 0)
                body.AngularVelocity = tumble;
            var spin = time == 0 ? 1 : Keeping * Time.FixedDeltaTime;
            body.Velocity += Vector3.Cross(tumble, body.WorldCenterOfMass - middle) * spin;
            var (sin, cos) = MathF.SinCos(time * Rowing + i * 2.4f);
            if (i > 0)
                body.AddTorque(Vector3.Transform(new Vector3(sin, 0, cos), body.Rotation) * (Strength * (1 - time / Seconds)),
                    ForceMode.Acceleration);
        }
        time += Time.FixedDeltaTime;
    }
}
