using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>What to do when the wanted place lies outside every safe stretch.</summary>
public enum FallbackMode { RollBack, SkipForward }

/// <summary>When and how cars come back onto the track. Seconds, metres and metres a second where nothing else is said.</summary>
[NeedsItsFile]
public sealed class RespawnConfig : Asset
{
    /// <summary>How long a car may fly off the track, or lie about after an explosion.</summary>
    public float PlayerRespawnTime = 2;
    public float BotRespawnTime = 2;
    public float InvincibilityTime = 2;

    /// <summary>From how high above the track the ground is looked for.</summary>
    public float RespawnRayOffset = 2;
    public LayerMask RespawnRayMask;

    /// <summary>What an invincible car passes through.</summary>
    public LayerMask InvincibilityExcludeCollisionLayers;

    /// <summary>How far behind its last place an exploded car comes back.</summary>
    public float ExplosionRespawnOffset = 20;
    public int RespawnCheckDeltaMilliseconds = 100;

    /// <summary>A rival further behind the player comes back near him.</summary>
    public float AdaptiveRespawnPlayerTrackDistance = 100;
    public float AdaptiveRespawnBehindPlayerDistance = 20;

    /// <summary>A car that accelerates without getting faster than <see cref="StuckSpeedThresh"/> for so long is stuck.</summary>
    public float StuckTime = 1;
    public float StuckCollisionTime = 0.2f;
    public float StuckSpeedThresh = 15;
    public float VelocityOnCarRespawn = 10;
    public FallbackMode fallbackMode = FallbackMode.RollBack;
}
