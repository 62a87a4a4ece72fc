/*
 * Gives the rider's view model a new observable with the configured shoes on enabling, and puts
 * his own observable back on disabling. Initialize must find the rider first; without one nothing
 * is swapped.
 */
using Dova.CharacterMeta;
using Dova.Customization;
using Vell;

namespace Dova.Core.Cars;

/// <summary>The rider wears the shoes of this vehicle for as long as he rides it.</summary>
public sealed class RigShoeOverrideFeature : RigFeatureBase
{
    public WardrobeSingleItemConfig? shoesConfig;

    CharacterViewModel? rider;
    ObservableVariable<WardrobeItemConfig?>? ownShoes;

    public override void Initialize(RigContext context)
    {
        base.Initialize(context);
        rider = context.ViewModel.CharacterViewModel.Value;
    }

    public override void OnEnable()
    {
        if (rider != null)
            (ownShoes, rider.Shoes) = (rider.Shoes, new ObservableVariable<WardrobeItemConfig?>(shoesConfig));
    }

    public override void OnDisable()
    {
        // Clearing the stored shoes makes a second call do nothing.
        if (ownShoes != null)
            (rider!.Shoes, ownShoes) = (ownShoes, null);
    }
}
