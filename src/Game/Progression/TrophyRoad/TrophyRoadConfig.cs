using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.GameContent;
using Dova.Localization;
using Dova.Restrictions;

namespace Dova.TrophyRoad;

[NeedsItsFile]
public sealed class TrophyRoadConfig : Asset, ICheckedContent
{
    public IRestriction[] WidgetDisplayRestrictions = [];

    /// <summary>What a finish adds to the rating, from the first place on.</summary>
    public int[] PlaceRatingDeltas = [0];

    /// <summary>Lowest first. The ratings of the steps rise along the whole road.</summary>
    public LeagueConfig[] Leagues = null!;

    public void Check(IContentCheck check)
    {
        var steps = Leagues.SelectMany(league => league.Steps).ToArray();
        check.Require(steps.Zip(steps.Skip(1)).All(pair => pair.First.Rating < pair.Second.Rating), "The ratings of the steps must rise.");
    }
}

public sealed class LeagueConfig
{
    public LocalizedString Name;
    public Sprite? Icon;

    /// <summary>Of all riders, so many get this far.</summary>
    public float PlayersPercentage;
    public Color Color;
    public TrophyRoadStepConfig[] Steps = null!;

    /// <summary>Not everybody rides in it, so its share is worth a word.</summary>
    public bool IsSelective => PlayersPercentage < 100;
}

public sealed class TrophyRoadStepConfig : ICheckedContent
{
    public int Rating;

    /// <summary>The step's card shows the picture of its setting.</summary>
    public LevelConfig? Level;
    public IGameContent[] Rewards = [];

    public void Check(IContentCheck check)
    {
        // A league shows all that comes with it, any other step the first of its rewards.
        var beginsLeague = check.Resolve<TrophyRoadDataManager>().Config.Leagues.Any(league => league.Steps[0] == this);
        var shown = beginsLeague ? Rewards : [.. Rewards.Take(1)];
        check.Require(shown.All(check.Resolve<TrophyRoadContentViewModelFactory>().CanShow),
            "The road has cards for coins, gems, tickets, nitro tokens, unlocks, paints, faces and challenge levels only.");
        check.Require(!shown.Any(reward => reward is VariableInventoryItemContent),
            "The cards are built before the save is loaded: amounts must be fixed.");
    }
}
