/*
 * Measures how fast the object turns and lets that drive a singing sound and a dance. OnEnable
 * pauses the music and starts the sound silently; OnDisable stops it and resumes the music, so the
 * two belong together. Between them OnUpdate smooths the speed, sets pitch and intensity from it,
 * and calls Dance, which starts the dance above one speed and ends it when a timer runs out.
 */
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Audio;
using Dova.Engine.Input;

namespace Dova.Oiia;

/// <summary>A toy that sings while the player spins it fast, and dances when it spins faster. The music waits for it.</summary>
public sealed class OiiaController : Component
{
    static readonly int DanceHash = Animator.Hash("Dance");

    public SceneEvent OnDanceStart = new();
    public SceneEvent OnDanceEnd = new();
    public Animator animator = null!;

    /// <summary>Seconds over which the speed is smoothed.</summary>
    public float rotationSpeedDamping = 0.3f;

    /// <summary>Degrees a second.</summary>
    public float rotationSpeedToActivateDance = 90;
    public float rotationSpeedToActivateSound = 50;

    /// <summary>Seconds after enabling in which nothing reacts.</summary>
    public float danceActivationDelay = 1;

    /// <summary>Seconds that the dance outlasts the speed.</summary>
    public float danceDeactivationDelay = 10;

    /// <summary>Semitones by smoothed speed.</summary>
    public AnimationCurve rotationPitch = new();
    public SoundEvent sound = null!;

    readonly PitchParameter pitch = new(0, isLive: true);
    readonly IntensityParameter intensity = new(1, isLive: true);
    Quaternion lastRotation;
    float activationDelayTimer, deactivateDanceTimer;
    float dampedRotationSpeed, dampedRotationSpeedDampVelocity;

    public bool IsDancing { get; private set; }

    protected override void OnEnable()
    {
        lastRotation = Transform.Rotation;
        activationDelayTimer = danceActivationDelay;
        Sounds.PauseMusic();
        // Silent before Play: the sound runs from here on, and OnUpdate makes it heard by raising
        // the intensity.
        intensity.Value = 0;
        dampedRotationSpeed = dampedRotationSpeedDampVelocity = 0;
        sound.Play(intensity, pitch);
    }

    protected override void OnUpdate()
    {
        // The speed is divided by this time, so a frame without any must not be measured.
        if (Time.DeltaTime <= 0)
            return;
        var speed = DegreesBetween(lastRotation, Transform.Rotation) / Time.DeltaTime;
        // Kept up to date during the delay as well, or the first measured frame would count the
        // whole turn made until then.
        lastRotation = Transform.Rotation;
        if (activationDelayTimer > 0)
        {
            activationDelayTimer -= Time.DeltaTime;
            return;
        }
        dampedRotationSpeed = Smooth.Damp(
            dampedRotationSpeed, speed, ref dampedRotationSpeedDampVelocity, rotationSpeedDamping, Time.DeltaTime);
        pitch.Value = rotationPitch.Evaluate(dampedRotationSpeed);
        // Heard only between the two speeds and under a finger; the dance silences it.
        intensity.Value = !IsDancing && dampedRotationSpeed >= rotationSpeedToActivateSound && TouchScreen.IsPressed ? 1 : 0;
        Dance();
    }

    protected override void OnDisable()
    {
        sound.Stop();
        IsDancing = false;
        animator.SetBool(DanceHash, false);
        Sounds.ResumeMusic();
        // Sent whether or not a dance was running, so listeners must bear an end without a start.
        OnDanceEnd.Invoke();
    }

    void Dance()
    {
        if (dampedRotationSpeed > rotationSpeedToActivateDance)
        {
            if (!IsDancing)
                OnDanceStart.Invoke();
            IsDancing = true;
            animator.SetBool(DanceHash, true);
            // Refilled in each frame that is fast enough, so the countdown starts when the speed
            // drops.
            deactivateDanceTimer = danceDeactivationDelay;
        }
        deactivateDanceTimer -= Time.DeltaTime;
        if (deactivateDanceTimer > 0)
            return;
        if (IsDancing)
            OnDanceEnd.Invoke();
        IsDancing = false;
        animator.SetBool(DanceHash, false);
    }

    static float DegreesBetween(Quaternion from, Quaternion to)
    {
        var turn = to * Quaternion.Inverse(from);
        // The vector part is the sine of half the angle and W its cosine. A quaternion and its
        // negative are the same rotation, so Abs picks the shorter way: results lie between 0 and
        // 180, and a turn of 270 counts as 90.
        return 2 * MathF.Atan2(new Vector3(turn.X, turn.Y, turn.Z).Length(), MathF.Abs(turn.W)) * (180 / MathF.PI);
    }
}
