/*
 * Passes when the symbol's state differs from Invert: an active symbol passes with Invert false,
 * an inactive or empty one with Invert true.
 */
using Dova.Restrictions;

namespace Dova.FeaturesDefineSymbols;

public sealed class HasFeatureSymbolRestriction : IRestriction
{
    public string Symbol = "";
    public bool Invert;
}

public sealed class HasFeatureSymbolRestrictionProcessor(FeaturesDefineSymbolsRepository repository)
    : RestrictionProcessor<HasFeatureSymbolRestriction>
{
    protected override bool IsPassedInternal(HasFeatureSymbolRestriction restriction) =>
        repository.HasSymbol(restriction.Symbol) != restriction.Invert;
}
