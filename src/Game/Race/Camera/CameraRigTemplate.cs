/*
 * Builds the scene objects of a camera rig in code and fills their components from a CameraRigPlan
 * asset. Register stores two factories that share Create and differ only in the cameras that
 * follow the car: three chases or one visor. Create loads the plan, builds the follow cameras and
 * those for death, start and finish, and adds the CameraRig last, since it refers to the others.
 * Nearly all components pass through CameraRigPlan.Add, which writes the plan's values first and
 * then makes the connections. Object names and keys are therefore part of the data format:
 * renaming one here cuts it off from its values.
 */
using Dova.Culling;
using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Rendering;
using Dova.VFX;
using Newtonsoft.Json.Linq;

namespace Dova.Camera;

/// <summary>Which cameras a level has. How they stand and move is said by the rig's plan.</summary>
public static class CameraRigTemplate
{
    public const string Path = "Cameras/CameraRig", FirstPersonPath = "Remote/FirstPersonCameraRig";

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        // Only the factory is stored; the plan is loaded when the factory runs, not at
        // registration.
        Templates.Register(Path, () => Create(AddChases));
        Templates.Register(FirstPersonPath, () => Create(AddVisor));
    }

    static SceneObject Create(Action<CameraRigPlan, SceneObject> addFollowCamera)
    {
        var plan = Assets.Require<CameraRigPlan>(CameraRigPlan.Path);
        var root = new SceneObject("Camera rig");
        var track = new SceneObject("Track", root);
        var wind = new SceneObject("Wind", root);
        // One target shared by the death, start and finish cameras; CarCharacterCamera gets it as
        // its trackTarget.
        var riderTarget = new SceneObject("Rider target", root).Transform;

        var carCamera = plan.Add<CompositeCarCamera>(track);
        addFollowCamera(plan, track);
        var death = AddModeCamera(plan, root, "Death", VirtualCameraMode.DeathCamera, riderTarget);
        AddModeCamera(plan, root, "Start", VirtualCameraMode.StartCamera, riderTarget);
        var finish = AddModeCamera(plan, root, "Finish", VirtualCameraMode.FinishCamera, riderTarget);

        // Sits on the death camera's object and needs the VirtualCamera that AddModeCamera has
        // already put there; hence the order.
        var rider = plan.Add<CarCharacterCamera>(death, camera =>
        {
            camera.virtualCamera = death.GetComponent<VirtualCamera>()!;
            camera.mainCameraOffset = plan.Add<VirtualCameraDampedOffset>(death);
            camera.trackTarget = riderTarget;
        });
        plan.Add<VirtualCameraUpdater>(death, updater => updater.updateTarget = rider);
        plan.Add<VirtualCameraLevel>(death);

        // Added without the plan, so it takes no values from there and only gets its references.
        // GetComponent finds both finish parts because AddCamera gives them to each camera.
        root.AddComponent<CameraRig>(rig =>
        {
            rig.carCamera = carCamera;
            rig.characterCamera = rider;
            (rig.finishOffset, rig.finishAim) = (finish.GetComponent<FollowOffset>()!, finish.GetComponent<Composer>()!);
            rig.deathShake = plan.Add<VirtualCameraIndependentImpulseSource>(riderTarget.Owner);
            rig.cameraSpeedEffect = plan.Add<Effects.CameraSpeedEffect>(root, effect =>
            {
                effect.trackCamera = carCamera;
                effect.cameraWindEffect = plan.Add<CameraWindEffect>(wind, w => w.particles = AddStreaks(plan, wind));
            });
        });
        return root;
    }

    /// <summary>They start ahead of the camera and fly past it.</summary>
    static ParticleSystem AddStreaks(CameraRigPlan plan, SceneObject wind)
    {
        const float Ahead = 24;
        var streaks = ParticleKit.Wind(wind);
        streaks.Transform.LocalPosition = new Vector3(0, 0, Ahead);
        // The particle system comes from ParticleKit and not from Add, so it is filled by hand,
        // under the object \"Wind\" and the key \"Streaks\". As this comes after the position is
        // set, the plan has the last word.
        plan.Fill(streaks, wind.Name, "Streaks");
        return streaks;
    }

    static void AddChases(CameraRigPlan plan, SceneObject group)
    {
        // The first name is exactly Chase and holds the common values. \"Chase board\" and \"Chase
        // wing\" begin with it and so inherit them.
        AddChase(plan, new SceneObject(CameraRigPlan.Chase, group));
        AddChase(plan, new SceneObject($"{CameraRigPlan.Chase} board", group));
        AddChase(plan, new SceneObject($"{CameraRigPlan.Chase} wing", group));
    }

    static void AddChase(CameraRigPlan plan, SceneObject owner)
    {
        var camera = AddCamera(plan, owner);
        plan.Add<CameraNoise>(owner);
        plan.Add<VehicleRigFollowCamaraReference>(owner);
        // Two offsets and two views of the same type sit on one object. The type's name would give
        // both the same values, so each gets a key of its own.
        var follow = plan.Add<TrackCarVirtualCamera>(owner, f =>
        {
            f.virtualCamera = camera;
            f.mainCameraOffset = plan.Add<VirtualCameraDampedOffset>(owner, key: "Main offset");
            f.driftCameraOffset = plan.Add<VirtualCameraDampedOffset>(owner, key: "Drift offset");
            f.speedFovController = plan.Add<VirtualCameraAdditiveFOV>(owner, key: "Speed view");
            f.boostFovController = plan.Add<VirtualCameraAdditiveFOV>(owner, key: "Boost view");
            f.loopView = plan.Add<VirtualCameraTransfromCorrector>(owner, key: "Loop view");
            f.fovImpulses = plan.Add<VirtualCameraFovImpulses>(owner);
        });
        // Comes after the follow camera, which it has to be given as its target.
        plan.Add<VirtualCameraUpdater>(owner, updater => updater.updateTarget = follow);
        plan.Add<VirtualCameraRaycastCollider>(owner);
    }

    static void AddVisor(CameraRigPlan plan, SceneObject group)
    {
        var owner = new SceneObject("Visor", group);
        var camera = AddCamera(plan, owner);
        plan.Add<VehicleRigFollowCamaraReference>(owner);
        plan.Add<FirstPersonVirtualCamera>(owner, follow => follow.virtualCamera = camera);
    }

    /// <summary>
    /// Makes a camera that looks at and follows the same target and is tied to one mode. The object
    /// is returned, not the camera, so that the caller can add to it or fetch its parts.
    /// </summary>
    static SceneObject AddModeCamera(CameraRigPlan plan, SceneObject root, string name, VirtualCameraMode mode, Transform target)
    {
        var owner = new SceneObject(name, root);
        var camera = AddCamera(plan, owner);
        camera.Follow = camera.LookAt = target;
        plan.Add<CameraModeBehaviour>(owner, behaviour => (behaviour.virtualCamera, behaviour.mode) = (camera, mode));
        return owner;
    }

    /// <summary>
    /// The parts that follow cameras and mode cameras have in common. The draw distance controller
    /// alone is added without the plan and takes no values from it.
    /// </summary>
    static VirtualCamera AddCamera(CameraRigPlan plan, SceneObject owner)
    {
        var camera = plan.Add<VirtualCamera>(owner);
        owner.AddComponent<VirtualCameraDrawDistanceController>(controller => controller.virtualCamera = camera);
        plan.Add<FollowOffset>(owner);
        plan.Add<Composer>(owner);
        plan.Add<VirtualCameraAspectRatioFitter>(owner);
        plan.Add<ImpulseListener>(owner);
        return camera;
    }
}

/// <summary>The values of a rig's components: by the name of their object, then by their type or a name of their own.</summary>
[NeedsItsFile]
public sealed class CameraRigPlan : Asset
{
    public const string Path = "configs/race/camera/Rig";

    /// <summary>Objects whose names begin like this one's have its values, but for those of their own.</summary>
    public const string Chase = "Chase";

    /// <summary>
    /// Object name, then key, then the values as JSON. A missing object or key is no error: the
    /// component keeps the defaults of its class.
    /// </summary>
    [NotEmpty] public Dictionary<string, Dictionary<string, JObject>> Objects = [];

    /// <summary>Adds a component with its values from the plan.</summary>
    internal T Add<T>(SceneObject owner, Action<T>? connect = null, string? key = null) where T : Component, new() =>
        owner.AddComponent<T>(component =>
        {
            // Values first, connections second: what connect assigns wins over the plan. Without a
            // key the bare type name is used, such as \"Composer\".
            Fill(component, owner.Name, key ?? typeof(T).Name);
            connect?.Invoke(component);
        });

    /// <summary>
    /// Applies the common chase values and then the object's own over them. For \"Chase wing\" and
    /// \"Boost view\" it reads Objects[\"Chase\"][\"Boost view\"] and then Objects[\"Chase
    /// wing\"][\"Boost view\"]. The inner call has Chase itself as owner, so the recursion ends
    /// after one step. The comparison is ordinal: \"chase wing\" would inherit nothing.
    /// </summary>
    internal void Fill(Component component, string owner, string key)
    {
        if (owner != Chase && owner.StartsWith(Chase, StringComparison.Ordinal))
            Fill(component, Chase, key);
        if (Objects.GetValueOrDefault(owner)?.GetValueOrDefault(key) is { } values)
            Assets.Fill(component, values, Path);
    }
}
