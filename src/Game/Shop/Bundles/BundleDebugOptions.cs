using Dova.Debugging;
using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Offers;

/// <summary>Brings each bundle back, or ends it, in the developers' panel.</summary>
public sealed class BundleDebugOptions(IReadOnlyList<BundleOfferDataManager> bundles) : IInitializable, IDisposable
{
    const string Category = "Content";

    readonly List<DebugOption> container = [];

    public void Initialize()
    {
        foreach (var bundle in bundles)
        {
            container.Add(new ButtonOption($"Reset{bundle.Config.Name.Replace("Config", "")}", Category, () => Reset(bundle)));
            container.Add(new ButtonOption($"Expire{bundle.Look.Name.Split(' ')[0]}", Category, () => Expire(bundle)));
        }
        DebugPanel.AddOptionContainer(container);
    }

    public void Dispose() => DebugPanel.RemoveOptionContainer(container);

    static void Reset(BundleOfferDataManager bundle) =>
        (bundle.IsPurchased, bundle.ExpireTimestamp, bundle.CooldownTimestamp) = (false, DateTime.MinValue, DateTime.MinValue);

    static void Expire(BundleOfferDataManager bundle) => bundle.ExpireTimestamp = Time.LocalNow.AddSeconds(-1);
}
