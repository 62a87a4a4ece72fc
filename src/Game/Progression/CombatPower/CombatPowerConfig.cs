using Dova.Common;
using Dova.Engine;
using Dova.GameContent;
using Dova.Restrictions;
using Dova.SerializableFunctions;

namespace Dova.CombatPower;

public sealed class CombatPowerConfig : Asset, ICheckedContent
{
    /// <summary>The player's without upgrades; no rival has less.</summary>
    public int BaseCombatPower = 5;

    /// <summary>What a level asks for, by its number; in ascending order.</summary>
    public LevelCombatPowerFunctions[] ExplicitLevelsCombatPowerFunctions = [];
    public RangeValue ExplicitLevelsCombatPowerRange;

    public IRestriction[] ShowCombatPowerWidgetRestrictions = [];

    public void Check(IContentCheck check)
    {
        var lasts = ExplicitLevelsCombatPowerFunctions.Select(entry => entry.MaxLevelNumber);
        check.Require(lasts.SequenceEqual(lasts.Order()), "The functions aren't in the order of their levels.");
    }
}

public sealed class LevelCombatPowerFunctions
{
    public IOneParameterFunction? Function;

    /// <summary>The last level that it covers.</summary>
    public int MaxLevelNumber;
}
