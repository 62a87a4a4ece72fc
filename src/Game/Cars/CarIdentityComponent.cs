using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Core.Cars;

/// <summary>Tells whoever meets a car's body who rides it.</summary>
public sealed class CarIdentityComponent : Component
{
    [Inject] readonly CarIdentityData identityData = null!;

    public CarIdentityData Data => identityData;
}
