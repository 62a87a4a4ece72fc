namespace Dova.Engine;

/// <summary>Something that can shake in the player's hands.</summary>
public interface IHapticDevice
{
    /// <summary>Whether there is anything to shake right now.</summary>
    bool IsSupported { get; }

    /// <summary>Shakes from now on with a deep and a sharp strength, 0 to 1, until told otherwise.</summary>
    void Shake(float deep, float sharp);
}

/// <summary>Vibrations that the player feels: one pattern at a time, the newest wins.</summary>
public static class Haptics
{
    /// <summary>Seconds after which a device is told again, because it stops by itself when nobody does.</summary>
    const float Renewal = 1;

    static readonly HapticPulse[] Steady = new HapticPulse[1];
    static HapticPulse[] pattern = [];
    static float time, strength, shift;
    static (float Deep, float Sharp) last;
    static double lastTime;

    static Haptics()
    {
        App.Resetting += Reset;
        Attach();
    }

    /// <summary>The gamepads, unless a test puts something else here.</summary>
    public static IHapticDevice Device { get; set; } = new GamepadHaptics();

    /// <summary>The player's own switch. Switching off ends what shakes now.</summary>
    public static bool IsEnabled
    {
        get;
        set
        {
            field = value;
            if (!value)
                Stop();
        }
    } = true;

    /// <summary>Whether anything here can vibrate.</summary>
    public static bool IsSupported => Device.IsSupported;

    /// <summary>Plays a ready-made pattern once.</summary>
    public static void Play(HapticPreset preset) => Play(preset.Pulses());

    /// <summary>A steady vibration whose level can be changed while it lasts.</summary>
    public static void PlayConstant(float amplitude, float frequency, float seconds)
    {
        Steady[0] = new(seconds, Math.Clamp(amplitude, 0, 1), Math.Clamp(frequency, 0, 1));
        Play(Steady);
    }

    /// <summary>Scales the running vibration and makes it sharper (above 0) or duller.</summary>
    public static void SetLevel(float level, float frequencyShift = 0) => (strength, shift) = (Math.Max(0, level), frequencyShift);

    /// <summary>Ends what shakes now.</summary>
    public static void Stop()
    {
        pattern = [];
        Shake(0, 0);
    }

    static void Play(HapticPulse[] pulses)
    {
        if (!IsEnabled || pulses.Length == 0 || !IsSupported)
            return;
        (pattern, time, strength, shift) = (pulses, 0, 1, 0);
        Follow(0);
    }

    static void Follow() => Follow(Time.UnscaledDeltaTime);

    static void Follow(float seconds)
    {
        if (pattern.Length == 0)
            return;
        time += seconds;
        foreach (var pulse in pattern)
            if (time < pulse.End)
            {
                var sharpness = Math.Clamp(pulse.Sharpness + shift, 0, 1);
                var amplitude = Math.Min(1, pulse.Amplitude * strength);
                Shake(amplitude * MathF.Sqrt(1 - sharpness), amplitude * MathF.Sqrt(sharpness));
                return;
            }
        Stop();
    }

    static void Shake(float deep, float sharp)
    {
        if (last == (deep, sharp) && (last == default || Time.UnscaledNow - lastTime < Renewal))
            return;
        (last, lastTime) = ((deep, sharp), Time.UnscaledNow);
        Device.Shake(deep, sharp);
    }

    static void Attach()
    {
        FrameLoop.Add(FramePhase.Animation, Follow);
        App.PauseChanged += _ => Stop();
    }

    static void Reset()
    {
        Stop();
        Device = new GamepadHaptics();
        IsEnabled = true;
        Attach();
    }
}
