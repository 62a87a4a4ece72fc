using Dova.Art.Vehicles;
using Dova.Configs;
using Dova.Core.Cars;
using Dova.Engine.Canvas2D;
using Dova.ResourcesManagement;
using Dova.Restrictions;

namespace Dova.Vehicles;

/// <summary>The skins of all vehicles, in the order in which the garage steps through them.</summary>
public sealed class VehiclesSkinsConfig : ConfigsAsset<VehicleSkinConfig>;

/// <summary>One look of one vehicle.</summary>
public sealed class VehicleSkinConfig : ConfigAsset
{
    public VehicleConfig Vehicle = null!;
    public bool IsOwnedByDefault;
    public ResourceReference<VehicleRig> Rig = new();
    public ResourceReference<VehiclePreview> Preview = new();

    /// <summary>Makes it owned as soon as it passes. Without one it has to be given.</summary>
    public IRestriction? UnlockRestriction;

    /// <summary>The garage lists it only while this passes; its arrows still step to it.</summary>
    public IRestriction? VisibilityRestriction;

    /// <summary>A picture of the very thing.</summary>
    public Sprite Icon => field ??= new VehicleIcon(Id).ToSprite();
}
