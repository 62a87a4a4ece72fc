using Dova.Engine;
using Dova.ResourcesManagement;

namespace Dova.Core.Cars;

/// <summary>Names the template of a kind of car. Races build theirs from <see cref="GameConfig.CarPrefab"/>.</summary>
public sealed class CarConfig : Asset
{
    public ResourceReference<SceneObject>? CarResource;
}
