using Dova.Common.TimeSpanExtensions;
using Dova.Engine;
using Dova.Localization;
using Dova.ResourcesManagement;
using Dova.Restrictions;
using Dova.Store;
using Dova.UI.Style;

namespace Dova.Offers;

/// <summary>A store item that is sold for a limited time.</summary>
[NeedsItsFile]
public abstract class BundleOfferConfig : Asset
{
    public LocalizedString Title;

    /// <summary>Its tile, and the colours of its screen.</summary>
    public OfferLook Look = new("", "gift", Tones.Blue);

    /// <summary>Where its purchase is said to be made.</summary>
    public string Placement = "";
    public StoreItemDefinition OfferItemDef = null!;
    public IRestriction[] Restrictions = [];

    /// <summary>From the moment the player first sees it.</summary>
    public TimeSpanData Duration = new();

    /// <summary>The least time before it shows itself again.</summary>
    public TimeSpanData Cooldown = new();
    public ResourceReference<SceneObject> Preview = new();
}
