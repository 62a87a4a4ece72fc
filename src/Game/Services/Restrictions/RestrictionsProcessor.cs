/*
 * Finds the processor for each restriction by its type and asks it for a verdict. The constructor
 * fills the lookup once, through KindOf, and both IsPassed methods read it. Verdicts aren't kept,
 * so each call asks again.
 */
namespace Dova.Restrictions;

/// <summary>Tests gates against the state of the game at this very moment.</summary>
public sealed class RestrictionsProcessor
{
    readonly Dictionary<Type, IRestrictionProcessor> processorsCache = [];

    public RestrictionsProcessor(IReadOnlyList<IRestrictionProcessor> processors)
    {
        // A later processor of the same kind replaces an earlier one, and one without a kind is
        // left out.
        foreach (var processor in processors)
            if (KindOf(processor) is { } kind)
                processorsCache[kind] = processor;
    }

    /// <summary>Whether all pass; no list at all is an open gate.</summary>
    public bool IsPassed(IEnumerable<IRestriction?>? restrictions)
    {
        if (restrictions != null)
            foreach (var restriction in restrictions)
                if (!IsPassed(restriction))
                    return false;
        return true;
    }

    public bool IsPassed(IRestriction? restriction)
    {
        if (restriction == null)
            return true;
        // The exact runtime type is looked up, so a restriction derived from a known kind throws
        // here.
        return processorsCache.TryGetValue(restriction.GetType(), out var processor)
            ? processor.IsPassed(restriction)
            : throw new InvalidOperationException($"No processor found for restriction of type {restriction.GetType().FullName}");
    }

    /// <summary>
    /// Climbs the base types: BoolRestrictionProcessor leads to
    /// RestrictionProcessor&lt;BoolRestriction&gt;, which gives BoolRestriction.
    /// </summary>
    static Type? KindOf(IRestrictionProcessor processor)
    {
        for (var type = processor.GetType(); type != null; type = type.BaseType)
            if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(RestrictionProcessor<>))
                return type.GetGenericArguments()[0];
        return null;
    }
}
