using Dova.Art.Bikes;
using Dova.Art.Riders;
using Dova.Engine.Baking;

namespace Dova.Art;

/// <summary>Bikes and everything that riders wear.</summary>
public sealed class ArtBook : IRecipeBook
{
    public IEnumerable<BakeRecipe> Recipes => [new BikeMesh(), .. Garment.All.Select(garment => new GarmentMesh(garment))];
}
