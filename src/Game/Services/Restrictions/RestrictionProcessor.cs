namespace Dova.Restrictions;

/// <summary>Base of all processors; its type argument says which kind it judges.</summary>
public abstract class RestrictionProcessor<T> : IRestrictionProcessor where T : IRestriction
{
    public bool IsPassed(IRestriction? restriction) => restriction is T own
        ? IsPassedInternal(own)
        : throw new InvalidOperationException($"Restriction is not of type {typeof(T).FullName}");

    protected abstract bool IsPassedInternal(T restriction);
}
