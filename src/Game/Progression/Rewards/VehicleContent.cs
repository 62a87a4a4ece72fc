using Dova.Vehicles;

namespace Dova.GameContent;

/// <summary>Only shown: a vehicle is unlocked by its own restriction.</summary>
public sealed class VehicleContent(VehicleData vehicleData) : IUnlockContent
{
    public VehicleData VehicleData => vehicleData;

    public override string ToString() => $"Vehicle : {VehicleData.Config.Id}";
}

/// <summary>Only shown: the player owns no paints.</summary>
public sealed class PaintItemContent : IUnlockContent
{
    public PaintConfig Paint = null!;

    public override string ToString() => $"Paint : {Paint.Id}";
}
