using Dova.Common.TimeSpanExtensions;
using Dova.Engine;
using Dova.ResourcesManagement;
using Dova.Restrictions;
using Dova.Store;

namespace Dova.Offers;

/// <summary>A store item that is sold for a limited time.</summary>
[NeedsItsFile]
public abstract class BundleOfferConfig : Asset
{
    public StoreItemDefinition OfferItemDef = null!;
    public IRestriction[] Restrictions = [];

    /// <summary>From the moment the player first sees it.</summary>
    public TimeSpanData Duration = new();

    /// <summary>The least time before it shows itself again.</summary>
    public TimeSpanData Cooldown = new();
    public ResourceReference<SceneObject> Preview = new();
}
