using Dova.Art.Rooms;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Audio;
using Dova.Engine.Cameras;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;
using Dova.VFX;

namespace Dova.Subscenes;

/// <summary>What every location needs to be filmed while the game's own camera rests.</summary>
public static class LocationSet
{
    public static SoundEvent Music => Assets.Require<SoundEvent>("audio/music/menu");

    /// <summary>The location's eye and ear. It looks through the location's virtual camera of the highest priority.</summary>
    public static CameraComponent Camera(SceneObject parent, float blendSeconds = 0)
    {
        var owner = new SceneObject("Camera", parent);
        owner.AddComponent<CameraBrain>(brain => brain.Blends = [new CameraBlend { Seconds = blendSeconds }]);
        owner.AddComponent<AudioListener>();
        var camera = owner.GetComponent<CameraComponent>()!;
        // The rooms are closed, and what their windows show is part of them.
        (camera.NearClip, camera.FarClip, camera.Clear, camera.IsForShow) = (0.1f, 500, CameraClear.Color, true);
        return camera;
    }

    public static LocationShot Shot(SceneObject parent, string name, Vector3 from, Vector3 target, float fieldOfView)
    {
        var owner = new SceneObject(name, parent);
        owner.Transform.LocalPosition = from;
        return owner.AddComponent<LocationShot>(shot => (shot.target, shot.fieldOfView) = (target, fieldOfView));
    }

    /// <summary>The light on what moves in a room, and the look of its picture. The sun's angles are those of its rays.</summary>
    public static RoomLights Lights(SceneObject parent, RoomArt room, float sunHeading, float sunHeight)
    {
        var owner = new SceneObject("Lights", parent);
        owner.Transform.LocalEulerAngles = new Vector3(sunHeight, sunHeading, 0);
        owner.AddComponent<SunLight>(sun => (sun.Color, sun.Intensity, sun.DiscElevation) = (new Color(1, 0.9f, 0.78f), 1.7f, 2.4f));
        owner.AddComponent<SceneEnvironment>(air => (air.AmbientMode, air.HazeDensity) = (AmbientMode.Gradient, 0));
        owner.AddComponent<PostProcessing>(effects =>
        {
            (effects.Bloom.Intensity, effects.Bloom.Threshold) = (0.16f, 1);
            effects.SunShafts.IsActive = false;
        });
        owner.AddComponent<EnvironmentLightingSlider>(slider =>
        {
            (slider.startSkyColor, slider.endSkyColor) = (new(0.62f, 0.64f, 0.85f), new(3, 2.6f, 1.8f));
            (slider.startEquatorColor, slider.endEquatorColor) = (new(0.44f, 0.42f, 0.6f), new(3, 2.6f, 1.8f));
            (slider.startGroundColor, slider.endGroundColor) = (new(0.22f, 0.24f, 0.4f), new(4, 3, 1.2f));
        });
        return owner.AddComponent<RoomLights>(lights => lights.room = room.Material);
    }

    /// <summary>The room's drawer or door, which a tap opens.</summary>
    /// <param name="handle">What can be tapped, from the place that it moves or turns about.</param>
    /// <param name="opened">Its position or its angles when it is open.</param>
    public static DrawerToggleAnimator Flap(SceneObject parent, RoomArt room, Vector3 place, Bounds handle, TrackChannel channel, Vector3 opened)
    {
        var owner = new SceneObject("Flap", parent);
        owner.Transform.LocalPosition = place;
        owner.AddComponent<BoxCollider>(box => (box.Center, box.Size) = (handle.Center, handle.Extents * 2));
        room.Show(RoomPart.Flap, new SceneObject("Moving", owner), place);
        owner.AddComponent<Animator>(animator => animator.Controller = new AnimatorController
        {
            Parameters = [new("Open", ParameterKind.Trigger), new("Close", ParameterKind.Trigger)],
            Layers = [new("Flap", State("Shut", default, "Open", "Opened"), State("Opened", opened, "Close", "Shut"))],
        });
        return owner.AddComponent<DrawerToggleAnimator>(flap => flap.sound = Assets.Require<SoundEvent>("audio/effects/tab"));

        AnimatorState State(string name, Vector3 pose, string trigger, string next) =>
            new(name, new AnimationClip(name, 1).Animate("Moving", channel, (0, pose), (1, pose)))
            {
                Transitions = [new StateTransition(next, new Condition(trigger)) { Duration = 0.25f }],
            };
    }

    /// <param name="subject">Jumps for joy.</param>
    /// <param name="radius">Of the turntable.</param>
    public static Celebration Celebration(SceneObject parent, RoomLights lights, Transform subject, float radius)
    {
        var owner = new SceneObject("Celebration", parent);
        owner.Transform.LocalEulerAngles = new Vector3(-90, 0, 0);
        return owner.AddComponent<Celebration>(celebration =>
        {
            (celebration.lights, celebration.subject) = (lights, subject);
            celebration.flashSound = Assets.Require<SoundEvent>("audio/effects/purchase");
            celebration.confettiSound = Assets.Require<SoundEvent>("audio/effects/level-up");
            celebration.sparks = ParticleKit.Fountain(owner, radius);
            celebration.confetti = ParticleKit.Confetti(owner);
            (celebration.confetti.StartSpeed, celebration.confetti.StartSize) = (new(4, 9), new(0.03f, 0.06f));
            (celebration.confetti.Angle, celebration.confetti.Turbulence, celebration.confetti.StartLifetime) = (32, 2.5f, new(1.8f, 2.8f));
        });
    }
}
