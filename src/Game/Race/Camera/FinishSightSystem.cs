using Dova.CarPhysics;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Gameplay.Obstacles;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;

namespace Dova.Camera;

/// <summary>
/// Takes rivals out of the finish's picture before they come close to the camera. All roll to a stop at much the same place, so that one of
/// them would hide the player. What they burst on the last metres would fly past him, and goes too.
/// </summary>
public sealed class FinishSightSystem(IReadOnlyList<CarScope> cars, CameraModeDispatcher cameraModeDispatcher, GameCamera gameCamera)
    : IRaceFinishSubSystem, ILateTickable
{
    const float ClearRadius = 4, FadeTime = 0.25f;

    /// <summary>Pieces fly faster than anybody rides, and have to be gone when they reach the player.</summary>
    const float ClearOfPieces = 12, PieceFadeTime = 0.15f;

    static readonly Vector3 Middle = new(0, 0.8f, 0);

    readonly List<Bystander> bystanders = [];
    readonly List<Renderer> pieces = [];
    RigidBody? player;

    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        foreach (var car in cars)
            if (car.Resolve<CarIdentityData>().IsPlayer)
                player = car.Resolve<CarController>().RigidBody;
            else
                bystanders.Add(new Bystander(car));
        foreach (var thing in Scenes.FindComponents<BakedFracturedObject>())
            thing.fracturesRoot.GetComponentsInChildren(pieces, includeInactive: true);
    }

    public void LateTick()
    {
        if (cameraModeDispatcher.Mode != VirtualCameraMode.FinishCamera || player == null)
            return;
        var eye = gameCamera.Camera.Transform.Position;
        var goal = gameCamera.Brain.ActiveVirtualCamera!.State.CorrectedPosition;
        // Whoever came to the line beside the player isn't to vanish while both are still seen from behind.
        if (Vector3.Dot(eye - player.Position, goal - player.Position) < 0)
            goal = eye;
        foreach (var piece in pieces)
            if (Vector3.Distance(piece.Transform.Position, eye) < ClearOfPieces)
            {
                piece.Opacity = Math.Max(piece.Opacity - Time.UnscaledDeltaTime / PieceFadeTime, 0);
                piece.Enabled = piece.Opacity > 0;
            }
        for (var i = bystanders.Count - 1; i >= 0; i--)
        {
            var bystander = bystanders[i];
            if (bystander.Fade == 0)
            {
                var place = bystander.Car.Transform.TransformPoint(Middle);
                var wayWhileFading = (bystander.Body.Velocity - player.Velocity) * FadeTime;
                // A thrown rider isn't part of his vehicle: he would come back to one that is gone.
                if (bystander.Rigs.ActiveVehicleRig?.ThrownRider != null
                    || Vector3.Distance(place, eye) > ClearRadius && Vector3.Distance(place + wayWhileFading, goal) > ClearRadius)
                    continue;
                bystander.Car.Owner.GetComponentsInChildren(bystander.Renderers, includeInactive: true);
                // The player may have been seen through him.
                foreach (var renderer in bystander.Renderers)
                    bystander.Fade = Math.Max(bystander.Fade, 1 - renderer.Opacity);
            }
            // The player's bike would go on throwing sparks at him.
            bystander.Body.ExcludeLayers |= LayerMask.OfLayer(GameLayers.Car);
            bystander.Fade += Time.UnscaledDeltaTime / FadeTime;
            foreach (var renderer in bystander.Renderers)
            {
                (renderer.Opacity, renderer.FadesAs) = (Math.Max(1 - bystander.Fade, 0), bystander.Car.Owner);
                renderer.Enabled = bystander.Fade < 1;
            }
            if (bystander.Fade >= 1)
                bystanders.RemoveAt(i);
        }
    }

    sealed class Bystander(CarScope car)
    {
        public readonly CarScope Car = car;
        public readonly RigidBody Body = car.Resolve<CarController>().RigidBody;
        public readonly VehicleRigController Rigs = car.Resolve<VehicleRigController>();

        /// <summary>Found as it begins to fade.</summary>
        public readonly List<Renderer> Renderers = [];

        public float Fade;
    }
}
