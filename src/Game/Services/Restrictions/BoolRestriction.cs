/*
 * Makes a gate's condition a plain flag: the processor returns it unchanged, and left unset it
 * blocks.
 */
namespace Dova.Restrictions;

/// <summary>A switch in the configuration.</summary>
public sealed class BoolRestriction : IRestriction
{
    public bool Pass;
}

public sealed class BoolRestrictionProcessor : RestrictionProcessor<BoolRestriction>
{
    protected override bool IsPassedInternal(BoolRestriction restriction) => restriction.Pass;
}
