using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>When a rival who has lost touch is brought back, and how. Metres and seconds.</summary>
[NeedsItsFile]
public sealed class BotCatchUpTeleportConfig : Asset
{
    public bool Enabled = true;

    /// <summary>Further behind the player than this, he is set down so far behind him.</summary>
    public float TriggerDistance = 120, BehindPlayerDistance = 25;
    public float TeleportCooldown = 4;
    public float MinSpeedAfterTeleport = 15;

    /// <summary>From so high above, the road is looked for on these layers.</summary>
    public float SurfaceRayOffset = 2;
    public LayerMask SurfaceRayMask;
}
