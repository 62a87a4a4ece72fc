using Dova.Art.Riders;
using Dova.Engine.Baking;

namespace Dova.Art;

/// <summary>Everything that riders wear.</summary>
public sealed class ArtBook : IRecipeBook
{
    public IEnumerable<BakeRecipe> Recipes => [.. Garment.All.Select(garment => new GarmentMesh(garment))];
}
