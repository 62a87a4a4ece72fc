using Dova.SplineExtensions;

namespace Dova.Core.Levels;

/// <summary>A glowing line that boosts whoever holds it.</summary>
public sealed class LanePlan
{
    /// <summary>How far beside the line it still boosts.</summary>
    public const float Reach = 1.5f;

    public float From, To;

    /// <summary>Places across the road that it winds through, evenly spread from its start to its end.</summary>
    public float[] Across = [0];
}

/// <summary>A line of cars that set off as the player comes near, and are gone at the end of their stretch.</summary>
public sealed class TrafficPlan
{
    /// <summary>So far before their stretch the player sets them going.</summary>
    public const float Warning = 150;

    public float From, To, Across;
    public int Count = 4;
    public float Spacing = 35;
    public float Speed = 12;

    /// <summary>They come from the far end.</summary>
    public bool IsOncoming;

    /// <summary>They take turns.</summary>
    public string[] Templates = ["Traffic/Taxi", "Traffic/Van", "Traffic/Coupe", "Traffic/Camper"];
}

/// <summary>Something that follows a route for ever, from the start of the race on.</summary>
public sealed class MoverPlan
{
    public string Template = "";

    /// <summary>Places as those of objects.</summary>
    public Vector3[] Route = [];

    /// <summary>Of one way; round and round when the loop is <see cref="LoopMode.Loop"/>, which closes the route.</summary>
    public float Seconds = 2;
    public LoopMode Loop = LoopMode.PingPong;
    public EasingMode Easing = EasingMode.EaseInOut;

    /// <summary>So many ways are behind it at the start.</summary>
    public float Phase;

    /// <summary>It points where it goes, and not along the road.</summary>
    public bool Steers;

    /// <summary>Its route lies on the water, whatever the heights say.</summary>
    public bool IsAfloat;
}
