using Dova.Engine;

namespace Dova.Vehicles;

/// <summary>What rivals may ride.</summary>
public sealed class VehiclesCustomizationPool : Asset
{
    public VehicleCustomizationData[] VehiclesCustomizationData = [];

    /// <summary>For skins that name no paints of their own.</summary>
    public PaintConfig[] Paints = [];
}

/// <summary>A skin with the paints that it may wear.</summary>
public sealed class VehicleCustomizationData
{
    public VehicleSkinConfig? Skin;
    public PaintConfig[] Paints = [];

    /// <summary>Its weight among the looks of the same kind of vehicle.</summary>
    public float Probability = 1;
}
