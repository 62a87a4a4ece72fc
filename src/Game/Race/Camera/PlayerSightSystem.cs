using Dova.CharacterMeta;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;

namespace Dova.Camera;

/// <summary>
/// Lets the player be seen through whoever rides between him and the camera, through thrown riders and their vehicles, after a wreck
/// through what he ran into, and once he is back through what he may still pass.
/// </summary>
public sealed class PlayerSightSystem(IReadOnlyList<CarScope> cars, CameraModeDispatcher cameraModeDispatcher, GameCamera gameCamera)
    : ILateTickable
{
    const float LeastGap = 0.6f;

    /// <summary>How far beside the line of sight a rival may ride, and how far one who has faded: he must not flicker.</summary>
    const float HalfWidth = 0.75f, HalfWidthAfter = 1;

    /// <summary>Half a vehicle: its front may be before the camera while its rider is still behind.</summary>
    const float HalfLength = 0.9f;

    /// <summary>From his wheels' hubs to his head.</summary>
    const float Low = 0.3f, High = 1.4f;

    /// <summary>What stands around the camera, or so far behind it, fades too: after a wreck it flies through what the rider hit.</summary>
    const float Girth = 0.5f, Behind = 1.5f;

    /// <summary>How far before the player fades what he can ride through: the camera comes after him faster than it would fade behind him.</summary>
    const float Ahead = 5;

    /// <summary>From where on what the camera flew through may be whole again.</summary>
    const float Passed = 4;

    /// <summary>How far from the line of sight the middle of something may be that tumbles through the air.</summary>
    const float TumblingReach = 1;

    static readonly Vector3 Middle = new(0, 0.8f, 0);

    readonly List<Rider> riders = [];
    readonly List<SightCover> obstacles = [];
    readonly RaycastHit[] hits = new RaycastHit[4];
    Rider? player;
    int found;

    public void LateTick()
    {
        if (found < cars.Count)
            FindRiders();
        if (player == null)
            return;
        var eye = gameCamera.Camera.Transform.Position;
        var mode = cameraModeDispatcher.Mode;
        var isWrecked = mode == VirtualCameraMode.DeathCamera;
        var sight = (isWrecked ? player.Rigs.ActiveVehicleRig?.CharacterTarget.Position ?? player.Middle : player.Middle) - eye;
        var isFilmed = isWrecked || mode == VirtualCameraMode.TrackCamera;
        foreach (var rider in riders)
            if (rider.Rigs.ActiveVehicleRig?.ThrownRider is { } thrown)
                LookPast(rider, thrown, eye, sight);
            else
                LookThrough(rider, isFilmed, eye, sight);
        LookThroughObstacles(eye, sight, isWrecked ? sight.Length() : player.Health.IsInvincible ? sight.Length() + Ahead : 0);
    }

    void LookThrough(Rider rider, bool isFilmed, Vector3 eye, Vector3 sight)
    {
        var vehicle = rider.Vehicle;
        vehicle.Fade(isFilmed && rider != player && Hides(eye, sight, vehicle.Owner.Transform, vehicle.IsFaded ? HalfWidthAfter : HalfWidth),
            Vector3.Distance(eye, rider.Middle));
        rider.Thrown?.Fade(false);
    }

    void LookPast(Rider rider, RagdollController thrown, Vector3 eye, Vector3 sight)
    {
        Tumble(rider.Vehicle, rider.Vehicle.Owner.Transform.Position);
        if (rider == player)
            return;
        if (rider.Thrown?.Owner != thrown.Owner)
            rider.Thrown = new SightCover(thrown.Owner);
        Tumble(rider.Thrown, thrown.Bodies[0].Position);

        void Tumble(SightCover cover, Vector3 middle)
        {
            var along = Vector3.Dot(middle - eye, Vectors.Normalize(sight));
            cover.Fade(along > 0 && along < sight.Length() - LeastGap
                && Vector3.Distance(middle, eye + Vectors.Normalize(sight) * along) < TumblingReach, Vector3.Distance(eye, middle), tumbles: true);
        }
    }

    static bool Hides(Vector3 eye, Vector3 sight, Transform rival, float halfWidth)
    {
        var distance = sight.Length();
        var ahead = sight / distance;
        var along = Vector3.Dot(rival.TransformPoint(Middle) - eye, ahead);
        if (along < -HalfLength || along > distance - LeastGap)
            return false;
        var nearest = eye + ahead * Math.Max(along, 0);
        var height = Math.Clamp(rival.InverseTransformPoint(nearest).Y, Low, High);
        return Vector3.Distance(nearest, rival.TransformPoint(new Vector3(0, height, Math.Max(-along, 0)))) < halfWidth;
    }

    /// <param name="reach">From the camera; 0 where obstacles are solid for the player.</param>
    void LookThroughObstacles(Vector3 eye, Vector3 sight, float reach)
    {
        var ahead = Vectors.Normalize(sight);
        var count = reach > 0
            ? PhysicsWorld.SphereCast(eye - ahead * Behind, Girth, ahead, reach + Behind, LayerMask.OfLayer(GameLayers.Obstacle), hits)
            : 0;
        var hiding = hits.AsSpan(0, count);
        foreach (ref readonly var hit in hiding)
            if (!IsKnown(OwnerOf(hit)))
                obstacles.Add(new SightCover(OwnerOf(hit)));
        foreach (var obstacle in obstacles)
        {
            var distance = Vector3.Distance(eye, obstacle.Owner.Transform.Position);
            // The camera flies over a barrier and would meet its sign, which nothing can hit.
            obstacle.Fade(IsHit(hiding, obstacle.Owner) || obstacle.IsFaded && distance < Passed, distance);
        }
    }

    bool IsKnown(SceneObject owner)
    {
        foreach (var obstacle in obstacles)
            if (obstacle.Owner == owner)
                return true;
        return false;
    }

    static bool IsHit(ReadOnlySpan<RaycastHit> hiding, SceneObject owner)
    {
        foreach (ref readonly var hit in hiding)
            if (OwnerOf(hit) == owner)
                return true;
        return false;
    }

    static SceneObject OwnerOf(in RaycastHit hit) => hit.Body?.Owner ?? hit.Collider!.Owner;

    void FindRiders()
    {
        found = cars.Count;
        riders.Clear();
        foreach (var car in cars)
        {
            riders.Add(new Rider(new SightCover(car.Owner), car.Resolve<VehicleRigController>(), car.Resolve<CarHealth>()));
            if (car.Resolve<CarIdentityData>().IsPlayer)
                player = riders[^1];
        }
    }

    sealed class Rider(SightCover vehicle, VehicleRigController rigs, CarHealth health)
    {
        /// <summary>With him on it, unless he was thrown off.</summary>
        public SightCover Vehicle => vehicle;

        public VehicleRigController Rigs => rigs;

        public CarHealth Health => health;

        /// <summary>Once he was thrown off.</summary>
        public SightCover? Thrown;

        public Vector3 Middle => vehicle.Owner.Transform.TransformPoint(PlayerSightSystem.Middle);
    }
}
