namespace Dova.GameContent;

public sealed class UnlockChallengesContent : IUnlockContent
{
    /// <summary>Granted by the screen that presents the unlock.</summary>
    public IGameContent[] ExtraRewards = [];

    public override string ToString() => "Unlock Events Reward";
}
