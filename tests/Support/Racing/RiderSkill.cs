namespace Dova.Testing;

/// <summary>How well somebody rides. Metres and seconds.</summary>
/// <param name="Sight">From how far away he reacts to what lies ahead.</param>
/// <param name="Misses">Share of the obstacles that he notices too late.</param>
/// <param name="Pads">Share of the pads, bottles, lanes and ramps that he rides for.</param>
/// <param name="Misjudgement">By how much he is wrong about where a thing stands across the road.</param>
sealed record RiderSkill(string Name, float Sight, float Misses, float Pads, float Misjudgement)
{
    public static readonly RiderSkill Clumsy = new("clumsy", 32, 0.12f, 0.2f, 0.9f) { NitroDelay = 5, Daring = 0.25f };
    public static readonly RiderSkill Average = new("average", 50, 0.05f, 0.6f, 0.5f) { NitroDelay = 1.5f, Daring = 0.65f };
    public static readonly RiderSkill Skilled = new("skilled", 75, 0.01f, 0.95f, 0.2f) { NitroDelay = 0.4f, Daring = 0.95f };

    /// <summary>An average rider who never fires the nitro and does no tricks.</summary>
    public static readonly RiderSkill Plain = Average with { Name = "plain", NitroDelay = float.PositiveInfinity, Daring = 0 };

    /// <summary>Holds the throttle, and steers only round what has wrecked him once.</summary>
    public static readonly RiderSkill Passenger = new("passenger", 32, 1, 0, 0) { IsWatchful = false };

    /// <summary>Holds the throttle and never touches the steering.</summary>
    public static readonly RiderSkill HandsOff = new("never steers", 0, 1, 0, 0) { HeldStick = 0, IsWatchful = false };
    public static readonly RiderSkill LeansLeft = HandsOff with { Name = "leans left", HeldStick = -1 };
    public static readonly RiderSkill LeansRight = HandsOff with { Name = "leans right", HeldStick = 1 };

    /// <summary>He never moves the stick from there.</summary>
    public float? HeldStick { get; init; }

    /// <summary>He dodges rivals, and at the last moment what he had missed.</summary>
    public bool IsWatchful { get; init; } = true;

    /// <summary>How long a full meter waits for him.</summary>
    public float NitroDelay { get; init; } = float.PositiveInfinity;

    /// <summary>How likely he does a trick in a jump, and then another.</summary>
    public float Daring { get; init; }
}
