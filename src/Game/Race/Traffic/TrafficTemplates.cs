/*
 * Registers four traffic car templates and builds each from the same parts: a breakable body, a
 * track follower, a trigger box around it, rolling wheels, headlamps and an engine sound. A car is
 * created with its follower and its sound fader disabled, so it stands silent until SetOff enables
 * both. Being destroyed disables both again. Switch is the one place where the two change, which
 * keeps movement and sound in step.
 */
using Dova.Core;
using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.World;
using static Dova.Tracks.TrafficModels;

namespace Dova.Tracks;

/// <summary>Cars that wait on their way until they are set off. They wreck a rider, unless his nitro sends them flying.</summary>
static class TrafficTemplates
{
    /// <summary>
    /// Order is left then right at positive Z, then the same at negative Z; both the breakable's
    /// parts and the rolling wheels take their places from here.
    /// </summary>
    static readonly Vector3[] Hubs =
        [.. from z in (float[])[Axle, -Axle] from side in (float[])[-1, 1] select new Vector3(side * (Width / 2 - 0.08f), WheelRadius, z)];

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        Templates.Register("Traffic/Taxi", () => Create("Taxi", Taxi(), 1.6f));
        Templates.Register("Traffic/Coupe", () => Create("Coupe", Coupe(), 1.4f));
        Templates.Register("Traffic/Van", () => Create("Van", Van(), 2.5f));
        Templates.Register("Traffic/Camper", () => Create("Camper", Camper(), 2));
    }

    public static void SetOff(TrackPointFollower car) => Switch(car, true);

    /// <summary>
    /// Needs a fader on the same object as the follower, or it throws.
    /// </summary>
    static void Switch(TrackPointFollower car, bool isDriving) => car.Enabled = car.GetComponent<TrafficSoundFader>()!.Enabled = isDriving;

    static SceneObject Create(string name, Model body, float height)
    {
        var size = new Vector3(Width, height, Length);
        // The wheels go into the parts but not into the whole body, because the intact car gets
        // separate wheels below that can turn.
        var car = TrackProps.Breakable(name, size, "hit-metal", [body, .. Hubs.Select(hub => Wheel().Moved(hub))], whole: body, trianglesAfar: 480);
        var follower = car.AddComponent<TrackPointFollower>(added => added.movementMode = MovementMode.DisableOnEnd);
        // The follower is handed over as the argument, so the handler gets the car that was hit.
        car.GetComponent<DestructibleDeathObstacle>()!.OnDestruct.Add(follower, hit => Switch(hit, false));
        var fractured = car.GetComponent<BakedFracturedObject>()!;
        fractured.explosionForceMultiplier = 0.3f;
        var whole = fractured.destructibleRoot;

        var bumper = new SceneObject("Bumper", whole) { Layer = GameLayers.Obstacle };
        // Longer than the body by 0.6 and wider by 0.05, but no taller, so it is reached before
        // the body itself from the front or behind.
        bumper.AddBox(size + new Vector3(0.05f, 0, 0.6f), isTrigger: true);
        bumper.AddComponent<TrackPointFollowerPhysicsActivateTrigger>();

        var wheel = RollingWheel().ToMesh();
        var wheels = new SceneObject("Wheels", whole);
        car.AddComponent<TrackPointFollowerWheel>(rolling =>
            (rolling.wheels, rolling.wheelRadius) = ([.. Hubs.Select(hub => AddWheel(wheels, wheel, hub))], WheelRadius));
        wheels.HideFromAfar(2 * WheelRadius);

        var lamps = Headlamps.Add(whole, Length / 2, new(-0.64f, 0.7f, Length / 2 + 0.15f), new(0.64f, 0.7f, Length / 2 + 0.15f));
        lamps.HideFromAfar(Width);

        var engine = new SceneObject("Engine", car);
        engine.AddSound("traffic");
        car.AddComponent<TrafficSoundFader>(fader => fader.scanRoot = engine);
        // Must come after the fader is added, since Switch looks it up on the car.
        Switch(follower, false);
        return car;
    }

    static WheelData AddWheel(SceneObject parent, Mesh mesh, Vector3 hub)
    {
        // Steering and rolling get a transform each: the knuckle sits at the hub and the wheel
        // hangs under it. Only hubs at positive Z, the end with the headlamps, steer.
        var knuckle = new SceneObject("Knuckle", parent).Transform;
        knuckle.LocalPosition = hub;
        return new WheelData
        {
            WheelTransform = new SceneObject("Wheel", knuckle.Owner).Show(mesh).Transform, SteeringParent = knuckle, IsSteerable = hub.Z > 0,
        };
    }
}
