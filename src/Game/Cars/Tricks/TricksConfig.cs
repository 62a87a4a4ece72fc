using Dova.Engine;
using Dova.Inputs;
using Dova.Restrictions;

namespace Dova.Core.Cars;

/// <summary>From when on there are tricks.</summary>
[NeedsItsFile]
public sealed class TricksConfig : Asset
{
    public IRestriction[] Restrictions = [];
}

/// <summary>The tricks among which one direction chooses.</summary>
public sealed class TrickDirectionBinding
{
    public SwipeDirection Direction;
    public TrickConfig[] Tricks = [];
}

[NeedsItsFile]
public sealed class PlayerTricksConfig : Asset
{
    public TrickDirectionBinding[] Bindings = [];
    public bool OneTrickPerJump;

    /// <summary>The player's rider does tricks unasked: so likely in each jump, and so many.</summary>
    public bool UseAutoTricks;
    public float AutoTrickProbability = 1;
    public int AutoTrickCount = 1;
}

[NeedsItsFile]
public sealed class BotTricksConfig : Asset
{
    /// <summary>How likely a jump has at least so many tricks.</summary>
    public float OneTrickProbability;
    public float TwoTrickProbability;
    public float ThreeTrickProbability;
    public TrickDirectionBinding[] Bindings = [];
}
