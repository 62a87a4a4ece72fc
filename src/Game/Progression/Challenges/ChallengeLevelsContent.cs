using Dova.Core.Levels;
using Dova.GameContent;

namespace Dova.Challenge;

/// <summary>More levels from which challenges are drawn.</summary>
public sealed class ChallengeLevelsContent : IUnlockContent
{
    public LevelConfig[] Levels = [];
}

public sealed class ChallengeLevelsContentProcessor(ChallengesDataManager challenges) : GameContentProcessor<ChallengeLevelsContent>
{
    protected override void Process(ChallengeLevelsContent content, IGameContentHandler context, string? source) =>
        challenges.AddLevelsToPool(content.Levels);
}
