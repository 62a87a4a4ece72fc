using Dova.Engine;
using Dova.Vehicles;

namespace Dova.Customization;

/// <summary>What rivals of one kind wear and ride: piece by piece, or now and then a whole pack.</summary>
public sealed class CustomizationsPool : Asset
{
    public HeadItemConfig[] HeadsItems = [];
    public FaceMaskItemConfig[] FaceMasks = [];
    public FaceDetailItemConfig[] FaceDetails = [];
    public ShoesItemConfig[] Shoes = [];
    public TopItemConfig[] Tops = [];
    public BottomItemConfig[] Bottoms = [];
    public CharacterBodyItemConfig[] Bodies = [];
    public BotCustomizationPack[] Packs = [];
    public VehiclesCustomizationPool Vehicles = new();

    /// <summary>The chance that a rival wears a pack.</summary>
    public float PackProbability = 0.05f;
}

/// <summary>An outfit with the vehicle that goes with it.</summary>
public sealed class BotCustomizationPack
{
    public WardrobePack Wardrobe = null!;

    /// <summary>Without a skin the pool chooses one.</summary>
    public VehicleCustomizationData Vehicle = new();

    /// <summary>Its weight among the packs.</summary>
    public float Probability;
}
