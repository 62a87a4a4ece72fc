/*
 * Builds a bike's effects once in the constructor and then switches them each frame by the state
 * of the car and the bike's pose. Initialize fetches the two poses that the rest reads, so it has
 * to run before OnEnable, which subscribes to landings. A landing adds its own burst of sparks and
 * fills smokeTime, which LateUpdate counts down.
 */
using Dova.Art.Bikes;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;

namespace Dova.VFX;

/// <summary>What a bike leaves on the road and in the air: its dark spot, fire from the pipes, smoke from the tyre, sparks when it slides.</summary>
public sealed class BikeEffects : RigFeatureBase
{
    /// <summary>Keeps the spot clear of the road's own surface.</summary>
    const float BlotLift = 0.02f;

    static readonly ShaderProperty Darkness = "_Darkness";
    /// <summary>
    /// One material and one mesh serve all bikes, so the darkness, which differs from bike to bike,
    /// is set on the renderer's own Properties in PlaceBlot.
    /// </summary>
    static readonly Material BlotMaterial = new("blot");
    static readonly Mesh BlotMesh = CreateBlot();

    readonly BikeEffectsConfig config = Assets.Require<BikeEffectsConfig>("configs/cars/rigs/BikeEffects");
    readonly MeshRenderer blot;
    readonly ParticleSystem[] flames;
    readonly ParticleSystem smoke, sparks;

    /// <summary>Only the player's landings shake the picture, and only his finish is celebrated.</summary>
    readonly ImpulseSource? thud;
    readonly ParticleSystem? confetti;
    BikePose pose = null!;
    RiderPose rider = null!;
    float smokeTime;

    public BikeEffects(SceneObject racer, bool isPlayer)
    {
        blot = new SceneObject("Blot", racer).AddComponent<MeshRenderer>(renderer =>
            (renderer.Mesh, renderer.Materials, renderer.Shadows) = (BlotMesh, [BlotMaterial], ShadowCasting.Off));
        flames = [AddFlame(racer, 1), AddFlame(racer, -1)];
        smoke = Aim(ParticleKit.TyreSmoke(racer), BikeLayout.RearAxle with { Y = 0.1f }, new Vector3(0, 0.5f, -1));
        sparks = Aim(ParticleKit.Sparks(racer), BikeLayout.SwingPivot, -Vector3.UnitZ);
        if (!isPlayer)
            return;
        thud = racer.AddComponent<ImpulseSource>(source =>
            (source.Direction, source.Turn, source.Duration) = (-Vector3.UnitY * config.ThudDepth, config.ThudTurn, config.ThudTime));
        confetti = Aim(ParticleKit.ConfettiRain(racer), config.ConfettiPlace, Vector3.UnitZ);
    }

    public override void Initialize(RigContext context)
    {
        base.Initialize(context);
        pose = context.Rig.GetFeature<BikePose>()!;
        rider = context.Rig.GetFeature<RiderPose>()!;
    }

    public override void OnEnable() => pose.TouchedDown += OnTouchedDown;

    public override void OnDisable() => pose.TouchedDown -= OnTouchedDown;

    public override void LateUpdate()
    {
        PlaceBlot();
        var car = carController;
        var isBoosted = !pose.IsFallen && (context.SpeedBoost.IsBoosting.Value || context.Nitro.IsBoosting.Value);
        foreach (var flame in flames)
            Run(flame, isBoosted);
        smokeTime -= Time.DeltaTime;
        // Smoke has two causes: an open throttle at low speed, or what is left of smokeTime. That
        // timer runs on in the air too, so a hop uses some of it up.
        var isSpinning = car.AccelerationInput > 0 && car.Speed < config.SpinningBelow;
        Run(smoke, car.IsGrounded && !pose.IsFallen && (isSpinning || smokeTime > 0));
        Run(sparks, car.IsGrounded && pose.IsFallen && car.Speed > config.SparksAbove);
        if (confetti != null)
            Run(confetti, rider.IsCheering);
    }

    void PlaceBlot()
    {
        // The curve's last key is the height at which the spot vanishes, so Evaluate below is
        // asked only for heights short of it.
        blot.Enabled = pose.Clearance < config.BlotByClearance.Duration;
        if (!blot.Enabled)
            return;
        var (point, normal) = pose.Ground;
        // The bike's forward is flattened onto the ground's plane, so the spot lies along a slope
        // even while the nose is up.
        blot.Transform.SetPose(point + normal * BlotLift, Rotations.Look(Vectors.ProjectOnPlane(context.Rig.Transform.Forward, normal), normal));
        blot.Properties.Set(Darkness, config.BlotByClearance.Evaluate(pose.Clearance));
    }

    /// <summary>
    /// Force scales all of it: at 0.5 the smoke lasts half as long, and 25 sparks become 12, for
    /// the cast drops the fraction. A new landing replaces what smoke time is left.
    /// </summary>
    void OnTouchedDown(float force)
    {
        smokeTime = config.LandingSmokeTime * force;
        sparks.Emit((int)(config.LandingSparks * force));
        thud?.GenerateImpulse(force);
    }

    static void Run(ParticleSystem system, bool isOn)
    {
        if (isOn && !system.IsEmitting)
            system.Play();
        else if (!isOn && system.IsEmitting)
            system.Stop();
    }

    /// <summary>
    /// Side is 1 or -1 and flips only X, so both pipes share one set of numbers: a tip at X 0.2
    /// gets its twin at -0.2.
    /// </summary>
    static ParticleSystem AddFlame(SceneObject racer, int side)
    {
        var mirror = new Vector3(side, 1, 1);
        var flame = Aim(ParticleKit.NitroFlame(racer), Motor.ExhaustTip * mirror, Motor.ExhaustDirection * mirror);
        // The camera sits right behind the pipes: a whole jet would hide the bike.
        (flame.StartSize, flame.StartSpeed) = (flame.StartSize * 0.55f, flame.StartSpeed * 0.7f);
        return flame;
    }

    static ParticleSystem Aim(ParticleSystem system, Vector3 place, Vector3 direction)
    {
        system.Transform.SetLocalPose(place, Rotations.Look(direction));
        return system;
    }

    static Mesh CreateBlot()
    {
        var model = new Model();
        // Corners count 0 or 1: x lands at -0.45 or 0.45 and z at -1.45 or 1.45, which centres the
        // patch on the origin. The same 0 and 1 serve as texture coordinates.
        int Corner(int x, int z) => model.AddVertex(new Vector3((x - 0.5f) * 0.9f, 0, (z - 0.5f) * 2.9f), Vector3.UnitY, uv: new Vector2(x, z));
        return model.Quad(Corner(0, 0), Corner(0, 1), Corner(1, 1), Corner(1, 0)).ToMesh();
    }
}
