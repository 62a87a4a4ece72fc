using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Rendering;

namespace Dova.Camera;

/// <summary>
/// Lets the player be seen through rivals who follow so closely that they would hide him. Those right before the camera dissolve by
/// themselves.
/// </summary>
public sealed class PlayerSightSystem(IReadOnlyList<CarScope> cars, CameraModeDispatcher cameraModeDispatcher, GameCamera gameCamera)
    : ILateTickable
{
    const float LeastGap = 0.6f, FadeTime = 0.2f;

    /// <summary>How far beside the line of sight a rival may ride, and how far one who has dissolved: he must not flicker.</summary>
    const float HalfWidth = 0.75f, HalfWidthAfter = 1;

    /// <summary>As a multiple of the rival's distance: from there on he begins to dissolve.</summary>
    const float FadeDepth = 1.2f;

    static readonly ShaderProperty NearFade = "_NearFade";
    static readonly Vector3 Middle = new(0, 0.8f, 0);

    readonly List<Follower> followers = [];
    CarScope? player;
    int found;

    public void LateTick()
    {
        if (found < cars.Count)
            FindRiders();
        if (player == null)
            return;
        var eye = gameCamera.Camera.Transform.Position;
        var toPlayer = player.Transform.TransformPoint(Middle) - eye;
        foreach (var follower in followers)
        {
            var toRival = follower.Car.Transform.TransformPoint(Middle) - eye;
            var halfWidth = follower.Fade > 0 ? HalfWidthAfter : HalfWidth;
            var hides = cameraModeDispatcher.Mode == VirtualCameraMode.TrackCamera && Hides(toPlayer, toRival, halfWidth);
            if (hides || follower.Fade > 0)
                follower.Dissolve(hides, toRival.Length());
        }
    }

    static bool Hides(Vector3 toPlayer, Vector3 toRival, float halfWidth)
    {
        var distance = toPlayer.Length();
        var along = Vector3.Dot(toRival, toPlayer) / distance;
        return along > 0 && along < distance - LeastGap && Vector3.Distance(toRival, toPlayer * (along / distance)) < halfWidth;
    }

    void FindRiders()
    {
        found = cars.Count;
        followers.Clear();
        foreach (var car in cars)
            if (car.Resolve<CarIdentityData>().IsPlayer)
                player = car;
            else
                followers.Add(new Follower(car));
    }

    sealed class Follower(CarScope car)
    {
        public readonly CarScope Car = car;

        /// <summary>Found anew each time: gates change the vehicle.</summary>
        List<Renderer> renderers = [];

        public float Fade { get; private set; }

        public void Dissolve(bool hides, float distance)
        {
            if (Fade == 0)
                renderers = Car.Owner.GetComponentsInChildren<Renderer>();
            Fade = Math.Clamp(Fade + (hides ? 1 : -1) * Time.DeltaTime / FadeTime, 0, 1);
            var depth = Math.Max(ShaderGlobals.Properties.GetFloat(NearFade), Fade * FadeDepth * distance);
            foreach (var renderer in renderers)
                if (Fade > 0)
                    renderer.Properties.Set(NearFade, depth);
                else
                    renderer.Properties.Remove(NearFade);
        }
    }
}
