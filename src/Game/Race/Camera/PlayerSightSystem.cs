using Dova.Core;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;

namespace Dova.Camera;

/// <summary>Lets the player be seen through whoever rides between him and the camera, and after a wreck through what he ran into.</summary>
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

    static readonly Vector3 Middle = new(0, 0.8f, 0);

    readonly List<SightCover> rivals = [], obstacles = [];
    readonly RaycastHit[] hits = new RaycastHit[4];
    CarScope? player;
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
        var sight = (isWrecked ? ThrownRider(player) : player.Transform.TransformPoint(Middle)) - eye;
        foreach (var rival in rivals)
            rival.Fade((isWrecked || mode == VirtualCameraMode.TrackCamera)
                && Hides(eye, sight, rival.Owner.Transform, rival.IsFaded ? HalfWidthAfter : HalfWidth),
                Vector3.Distance(eye, rival.Owner.Transform.TransformPoint(Middle)));
        LookThroughObstacles(eye, sight, isWrecked);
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

    static Vector3 ThrownRider(CarScope player) =>
        (player.Resolve<VehicleRigController>().ActiveVehicleRig?.CharacterTarget ?? player.Transform).Position;

    void LookThroughObstacles(Vector3 eye, Vector3 sight, bool isWrecked)
    {
        var ahead = Vectors.Normalize(sight);
        var count = isWrecked
            ? PhysicsWorld.SphereCast(eye - ahead * Behind, Girth, ahead, sight.Length() + Behind, LayerMask.OfLayer(GameLayers.Obstacle), hits)
            : 0;
        var hiding = hits.AsSpan(0, count);
        foreach (ref readonly var hit in hiding)
            if (!IsKnown(OwnerOf(hit)))
                obstacles.Add(new SightCover(OwnerOf(hit)));
        foreach (var obstacle in obstacles)
            obstacle.Fade(IsHit(hiding, obstacle.Owner));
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
        rivals.Clear();
        foreach (var car in cars)
            if (car.Resolve<CarIdentityData>().IsPlayer)
                player = car;
            else
                rivals.Add(new SightCover(car.Owner));
    }
}
