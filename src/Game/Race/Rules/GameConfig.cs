using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Restrictions;

namespace Dova.Core;

/// <summary>Settings of the whole game.</summary>
[NeedsItsFile]
public sealed class GameConfig : Asset
{
    public IRestriction[] LevelEndInterstitialRestrictions = [];
    public IRestriction[] RateUsRestrictions = [];
    public IRestriction[] MainMenuRestrictions = [];
    public IRestriction[] VehicleUnlockRoadmapRestrictions = [];

    /// <summary>Its root carries the <see cref="CarScope"/>.</summary>
    public SceneObject CarPrefab = null!;
    public bool UseFirstPersonCameraMode;
    public float CarWidgetsCullDistance = 40;

    /// <summary>Seconds between the finish line and what follows it.</summary>
    public float FinishFlowDelay = 2;
    public int BotsCount = 5;
    public CarSpeedBoostConfig CarSpeedBoostConfig = null!;
    public RespawnConfig RespawnConfig = null!;
    public CarCollisionsConfig CarCollisionsConfig = null!;
    public BotsPoolConfig DefaultBotsPool = null!;
    public BotCatchUpTeleportConfig BotCatchUpTeleportConfig = null!;

    /// <summary>The tutorial of the wardrobe ends one step early.</summary>
    public bool SkipWardrobeTutorialLastStep;
    public string DiscordUrl = "";
    public string FacebookUrl = "";
    public string InstagramUrl = "";
    public bool ShowInstagram;

    /// <summary>The publisher has a support page to open.</summary>
    public bool ShowSupport;
}
