/*
 * Makes a piece of the wardrobe a reward: the content can check that the wardrobe knows it, and
 * the processor marks it as owned and new.
 */
using Dova.Customization;

namespace Dova.GameContent;

public sealed class WardrobeItemContent : IUnlockContent, ICheckedContent
{
    public WardrobeItemConfig Config = null!;

    public void Check(IContentCheck check) => check.Require(
        check.Resolve<WardrobeCustomizationDataManager>().TryGetData(Config.Id, out _), $"The piece '{Config.Id}' isn't in the wardrobe.");

    public override string ToString() => $"Wardrobe : {Config.Id}";
}

/// <summary>A suite comes with all its pieces.</summary>
public sealed class WardrobeItemContentProcessor(WardrobeCustomizationDataManager wardrobe) : GameContentProcessor<WardrobeItemContent>
{
    protected override void Process(WardrobeItemContent content, IGameContentHandler context, string? source)
    {
        // The pieces follow only if the suite itself is known. A piece that is unknown is skipped
        // and the rest are still given. This goes one level deep: a suite among the pieces
        // wouldn't bring its own.
        if (TryGive(content.Config) && content.Config is SuiteItemConfig suite)
            foreach (var piece in suite.Items ?? [])
                TryGive(piece.ItemConfig);
    }

    bool TryGive(WardrobeItemConfig config)
    {
        if (!wardrobe.TryGetData(config.Id, out var item))
            return false;
        (item.IsOwned.Value, item.IsNew.Value) = (true, true);
        return true;
    }
}
