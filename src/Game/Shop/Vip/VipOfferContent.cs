/*
 * Describes VIP time as a reward and, when it is granted, hands its length to VipOfferDataManager.
 */
using Dova.Common.TimeSpanExtensions;
using Dova.GameContent;

namespace Dova.VipOffer;

/// <summary>Some time as a VIP.</summary>
public sealed class VipOfferContent : IGameContent
{
    public TimeSpanData Duration = new();
}

public sealed class VipOfferContentProcessor(VipOfferDataManager dataManager) : GameContentProcessor<VipOfferContent>
{
    /// <summary>
    /// ExtendDuration adds to a running term, or starts a new one from now if the last has run out.
    /// </summary>
    protected override void Process(VipOfferContent content, IGameContentHandler context, string? source) =>
        dataManager.ExtendDuration(content.Duration);
}
