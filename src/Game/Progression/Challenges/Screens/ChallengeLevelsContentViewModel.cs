using Dova.Commands;
using Dova.Core.Levels;
using Dova.Engine.Canvas2D;
using Dova.Engine.Injection;
using Dova.Localization;
using Dova.UI;
using Dova.UI.Rewards;

namespace Dova.Challenge;

/// <summary>A pack of tracks. It goes by the place of its first one.</summary>
public sealed class ChallengeLevelsContentViewModel(ChallengeLevelsContent content)
    : RewardContentViewModel("challenge.pack", content.Levels.FirstOrDefault()?.Setting?.Icon ?? Sprite.Load("ui/icons/challenge-track"))
{
    [Inject] readonly CommandsFactory commands = null!;

    public LocalizedString SettingName => content.Levels.FirstOrDefault()?.Setting?.Name ?? default;
    public LevelConfig[] Levels => content.Levels;
    public int LevelsCount => content.Levels.Length;

    public override Task PlayGrantingAnimation(CancellationToken token) =>
        commands.Create<OpenNewLevelsScreenCommand>().SetContent(content.Levels).ExecuteAsync();
}
