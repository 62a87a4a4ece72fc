using Dova.Common.Probability;
using Dova.Vehicles;

namespace Dova.Core.Levels;

/// <summary>Draws what a rival rides.</summary>
static class BotVehicles
{
    /// <summary>One skin for each kind of vehicle in the pool, with the paints that suit it, in the order in which the kinds first appear.</summary>
    /// <param name="fromPack">What goes with his outfit, if it is a whole one.</param>
    public static IEnumerable<(VehicleSkinConfig Skin, PaintConfig[] Paints)> Draw(VehiclesCustomizationPool pool, VehicleCustomizationData? fromPack)
    {
        foreach (var kind in pool.VehiclesCustomizationData.Where(look => look.Skin != null).GroupBy(look => look.Skin!.Vehicle.VehicleType))
        {
            var look = fromPack?.Skin?.Vehicle.VehicleType == kind.Key
                ? fromPack
                : new WeightedShuffledOutcomePicker<VehicleCustomizationData>([.. kind], [.. kind.Select(one => one.Probability)]).Pick()!;
            yield return (look.Skin!, look.Paints.Length > 0 ? look.Paints : pool.Paints);
        }
    }
}
