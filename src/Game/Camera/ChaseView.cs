/*
 * Places a camera behind and above a car and turns it smoothly with the track. Follow builds the
 * object, OnEnable takes the first direction from the car, and OnLateUpdate then damps direction,
 * height axis and distance in each frame.
 */
using Dova.CarPhysics;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Rendering;

namespace Dova.Camera;

/// <summary>A plain view from behind a car.</summary>
[Companion(typeof(CameraComponent))]
public sealed class ChaseView : Component
{
    const float Height = 2.2f, Distance = 5.5f, LookAhead = 12;
    const float TurnTime = 0.12f, RiseTime = 0.1f;

    public CarTrackController Car = null!;

    Vector3 forward, forwardSpeed;
    Vector3 up, upSpeed;
    float lag, lagSpeed;

    /// <summary>Films a car from now on, and hears it.</summary>
    public static ChaseView Follow(CarTrackController car)
    {
        // Stays inactive until Car is set, because OnEnable already reads it.
        var camera = new SceneObject("Chase view", active: false);
        var view = camera.AddComponent<ChaseView>(v => v.Car = car);
        camera.AddComponent<AudioListener>();
        camera.SetActive(true);
        return view;
    }

    protected override void OnEnable()
    {
        GetComponent<CameraComponent>()!.FieldOfView = 60;
        forward = Car.Transform.Forward;
        up = Vector3.UnitY;
    }

    protected override void OnLateUpdate()
    {
        var frame = Time.DeltaTime;
        var trackUp = Vector3.Normalize(Vector3.TransformNormal(Vector3.UnitY, Car.TrackMatrix));
        // Damping between two directions shortens the vector, so it is made unit length again;
        // otherwise the distance would shrink in curves.
        forward = Vectors.Normalize(Smooth.Damp(forward, Vectors.Normalize(Car.TrackForward), ref forwardSpeed, TurnTime, frame));
        up = Vectors.Normalize(Smooth.Damp(up, trackUp, ref upSpeed, RiseTime, frame));
        var speed = Car.GetComponent<CarController>()!.Speed;
        // Speed pulls the camera back: at 30 the lag settles at 0.6, which makes the distance 6.1.
        lag = Smooth.Damp(lag, speed * 0.02f, ref lagSpeed, 0.4f, frame);
        var car = Car.Transform.Position;
        Transform.Position = car - forward * (Distance + lag) + up * Height;
        Transform.LookAt(car + forward * LookAhead + up * 0.6f, up);
    }
}
