/*
 * Copies the values of the remote section over the local GameConfig, one by one. What the section
 * leaves out, and a negative BotsCount, keeps the local value and gives a warning.
 * GetDefaultConfig goes the other way and fills the same data type from the local config.
 */
using Brimlo;
using Dova.Core;
using Dova.Core.Levels;

namespace Dova.Remote;

/// <summary>The section "Game" of the remote configuration. What it leaves out stays as it is, with a warning.</summary>
public sealed class RemoteGameConfigData
{
    /// <summary>Part of the section, but without effect.</summary>
    public int DisableObstaclesOnFirstLevels;
    public int? MainMenuLevelRestriction;

    /// <summary>No more of them start than a level's grid has places for.</summary>
    public int? BotsCount;
    public bool? SkipWardrobeTutorialLastStep;
    public string? InstagramUrl;
    public bool? ShowInstagram;
}

public sealed class RemoteGameConfigLoader(GameConfig config) : RemoteConfigLoader<RemoteGameConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.Game;

    /// <summary>
    /// Searched anew at each use. It is null when the config holds no restriction of this type, and
    /// then the default has no level either.
    /// </summary>
    LevelPassedRestriction? MainMenuGate => config.MainMenuRestrictions.OfType<LevelPassedRestriction>().FirstOrDefault();

    protected override RemoteGameConfigData GetDefaultConfig() => new()
    {
        MainMenuLevelRestriction = MainMenuGate?.LevelNumber,
        BotsCount = config.BotsCount,
        SkipWardrobeTutorialLastStep = config.SkipWardrobeTutorialLastStep,
        InstagramUrl = config.InstagramUrl,
        ShowInstagram = config.ShowInstagram,
    };

    protected override void LoadRemoteData(RemoteGameConfigData remote)
    {
        // A missing count is null, and null < 0 is false, so it goes on to Apply, which warns.
        // Zero is accepted.
        if (remote.BotsCount < 0)
            Warn($"Invalid BotsCount ({remote.BotsCount}), kept local value");
        else
            Apply(remote.BotsCount, nameof(remote.BotsCount), count => config.BotsCount = count);
        Apply(remote.SkipWardrobeTutorialLastStep, nameof(remote.SkipWardrobeTutorialLastStep), skip => config.SkipWardrobeTutorialLastStep = skip);
        Apply(remote.ShowInstagram, nameof(remote.ShowInstagram), show => config.ShowInstagram = show);
        Apply(remote.MainMenuLevelRestriction, nameof(remote.MainMenuLevelRestriction), level => MainMenuGate?.LevelNumber = level);
        // A string can't go through Apply, whose T must be a struct, so the same choice is written
        // out here. An empty text isn't null and replaces the local one.
        if (remote.InstagramUrl != null)
            config.InstagramUrl = remote.InstagramUrl;
        else
            WarnMissing(nameof(remote.InstagramUrl));
    }

    void Apply<T>(T? value, string name, Action<T> assign) where T : struct
    {
        if (value != null)
            assign(value.Value);
        else
            WarnMissing(name);
    }

    void WarnMissing(string name) => Warn($"{name} is missing in the remote key, keeping the local value");
}
