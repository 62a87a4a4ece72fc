using Dova.Engine;
using Dova.Inventory;
using Dova.Restrictions;

namespace Dova.Core.Cars;

/// <summary>The terms on which nitro is fired before its meter is full. As it comes, that is never offered.</summary>
public sealed class NitroConfig : Asset
{
    public IRestriction[] EarlyNitroUseRestrictions = [new BoolRestriction()];
    public ItemValue EarlyNitroActivationCost;

    /// <summary>The share of a meter that an early boost has beyond a full one.</summary>
    public float EarlyExtraNormalizedCharge;

    /// <summary>Gives back the charge from before an early boost when that ends.</summary>
    public bool RecoverEarlyCharge;
}
