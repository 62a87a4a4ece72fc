namespace Dova.Engine.Animation;

/// <summary>What a track moves on its object.</summary>
public enum TrackChannel
{
    Position,

    /// <summary>Pitch, heading and bank in degrees.</summary>
    Rotation,
    Scale,

    /// <summary>The opacity of its canvas group, by the first curve.</summary>
    Alpha,

    /// <summary>On above one half, by the first curve.</summary>
    Active,
}

/// <summary>How one thing changes over a clip. A curve that is left out keeps its part of the value.</summary>
public sealed class AnimationTrack
{
    /// <summary>A path that begins with this may start at any depth.</summary>
    public const string Anywhere = "**/";

    /// <summary>Names from the animator's object down, such as "Body/Seat"; empty for itself.</summary>
    public string Path = "";

    /// <summary>What it moves.</summary>
    public TrackChannel Channel;

    /// <summary>The curve of the first part of the value.</summary>
    public AnimationCurve? X;

    /// <summary>The curve of the second.</summary>
    public AnimationCurve? Y;

    /// <summary>The curve of the third.</summary>
    public AnimationCurve? Z;

    internal Vector3 Evaluate(float time, Vector3 rest) =>
        new(X?.Evaluate(time) ?? rest.X, Y?.Evaluate(time) ?? rest.Y, Z?.Evaluate(time) ?? rest.Z);
}

/// <summary>Calls the method of that name on the components beside the animator, with the argument if it takes one.</summary>
public record struct AnimationEvent(float Time, string Function, string Argument = "");

/// <summary>A piece of animation. It fits every object that has things at the paths of its tracks.</summary>
public sealed class AnimationClip : Asset
{
    /// <summary>Seconds.</summary>
    public float Length = 1;

    /// <summary>Otherwise it stays at its end.</summary>
    public bool IsLooping;

    /// <summary>Those whose path leads nowhere are skipped.</summary>
    public List<AnimationTrack> Tracks = [];

    /// <summary>In order of time.</summary>
    public List<AnimationEvent> Events = [];

    /// <summary>An empty clip.</summary>
    public AnimationClip() { }

    /// <summary>An empty clip.</summary>
    public AnimationClip(string name, float length, bool isLooping = false) => (Name, Length, IsLooping) = (name, length, isLooping);

    /// <summary>Runs smoothly through values at moments of the clip.</summary>
    public AnimationClip Animate(string path, TrackChannel channel, params ReadOnlySpan<(float Time, Vector3 Value)> keys)
    {
        var (x, y, z) = (new Vector2[keys.Length], new Vector2[keys.Length], new Vector2[keys.Length]);
        for (var i = 0; i < keys.Length; i++)
        {
            var (time, value) = keys[i];
            (x[i], y[i], z[i]) = (new(time, value.X), new(time, value.Y), new(time, value.Z));
        }
        Tracks.Add(new AnimationTrack
        {
            Path = path,
            Channel = channel,
            X = AnimationCurve.Through(x),
            Y = AnimationCurve.Through(y),
            Z = AnimationCurve.Through(z),
        });
        return this;
    }

    /// <summary>Adds an event.</summary>
    public AnimationClip Call(float time, string function, string argument = "")
    {
        Events.Add(new AnimationEvent(time, function, argument));
        return this;
    }
}
