/*
 * Stands for the unlocking of nitro and carries it out: the processor makes nitro available, then
 * hands the extra rewards to the same handler under the same source. Without extra rewards only
 * the unlock remains.
 */
using Dova.Core.Cars;

namespace Dova.GameContent;

public sealed class UnlockNitroContent : IUnlockContent
{
    /// <summary>Granted with the unlock: its screen may never be reached.</summary>
    public IGameContent[] ExtraRewards = [];

    public override string ToString() => "Unlock Nitro Reward";
}

public sealed class UnlockNitroContentProcessor(NitroDataManager nitro) : GameContentProcessor<UnlockNitroContent>
{
    protected override void Process(UnlockNitroContent content, IGameContentHandler context, string? source)
    {
        nitro.IsAvailable.Value = true;
        context.Process(content.ExtraRewards, source);
    }
}
