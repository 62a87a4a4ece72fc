using System.Diagnostics.CodeAnalysis;
using Dova.Commands;
using Dova.Customization;

namespace Dova.Offers;

/// <summary>Tells the locker room which of its items come in a bundle.</summary>
public sealed class BundleOfferDataProbeSystem(CommandsFactory commands, IReadOnlyList<BundleOfferDataManager> bundles)
{
    readonly Dictionary<BundleOfferDataManager, IAsyncCommand> showBundleCommands = [];

    public bool IsWardrobeItemFromOffer(WardrobeItemConfig config) => BundleOf(config) != null;

    public bool IsExpiredOfferWardrobeItem(WardrobeItemConfig config) => BundleOf(config) is { IsExpired: true };

    public bool TryGetShowBundleCommandForWardrobeItem(WardrobeItemConfig config, [NotNullWhen(true)] out IAsyncCommand? showBundleCommand)
    {
        showBundleCommand = null;
        if (BundleOf(config) is not { IsBundleAvailable: true } bundle)
            return false;
        if (!showBundleCommands.TryGetValue(bundle, out showBundleCommand))
            showBundleCommand = showBundleCommands[bundle] = bundle.CreateShowCommand(commands);
        return true;
    }

    BundleOfferDataManager? BundleOf(WardrobeItemConfig config) => bundles.FirstOrDefault(bundle => bundle.CheckWardrobeItemInOffer(config));
}
