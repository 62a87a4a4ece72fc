namespace Brimlo;

/// <summary>The remote configuration of the game: a section each, as JSON text. A section that nobody sent is null.</summary>
public sealed class ZalboGameConfig
{
    public string? LevelsOrder;
    public string? Nitro;
    public string? Camera;
    public string? CarPhysics;
    public string? Ads;
    public string? Game;
    public string? RaceReward;
    public string? ChestOffer;
    public string? Difficulty;
    public string? Bots;
    public string? CombatPower;
    public string? SpeedBoost;
    public string? Inputs;
    public string? Widgets;
    public string? Vehicles;
    public string? VipOffer;
    public string? Quests;
    public string? FeaturesDefineSymbols;
    public string? FreeGems;
    public string? Tutorials;
    public string? Levels;
}
