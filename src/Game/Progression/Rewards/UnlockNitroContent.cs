using Dova.Core.Cars;

namespace Dova.GameContent;

public sealed class UnlockNitroContent : IUnlockContent
{
    /// <summary>Granted by the screen that presents the unlock.</summary>
    public IGameContent[] ExtraRewards = [];

    public override string ToString() => "Unlock Nitro Reward";
}

public sealed class UnlockNitroContentProcessor(NitroDataManager nitro) : GameContentProcessor<UnlockNitroContent>
{
    protected override void Process(UnlockNitroContent content, IGameContentHandler context, string? source) => nitro.IsAvailable.Value = true;
}
