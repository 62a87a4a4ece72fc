namespace Dova.Engine.Audio;

/// <summary>The ears in the world, usually on the camera. The last one enabled hears.</summary>
public sealed class AudioListener : Component
{
    static readonly List<AudioListener> Hearing = [];

    static AudioListener() => App.Resetting += Reset;

    /// <summary>Loudness of everything, 0 to 1.</summary>
    public static float Volume { get; set; } = 1;

    internal static AudioListener? Current => Hearing.Count > 0 ? Hearing[^1] : null;

    protected internal override void OnEnable() => Hearing.Add(this);

    protected internal override void OnDisable() => Hearing.Remove(this);

    static void Reset()
    {
        Hearing.Clear();
        Volume = 1;
    }
}
