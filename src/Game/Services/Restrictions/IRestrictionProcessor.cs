namespace Dova.Restrictions;

/// <summary>Judges one kind of restriction by the state of the game.</summary>
public interface IRestrictionProcessor
{
    bool IsPassed(IRestriction? restriction);
}
