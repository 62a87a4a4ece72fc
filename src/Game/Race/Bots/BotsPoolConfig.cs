using Dova.Customization;
using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>The rivals that a race draws from.</summary>
[NeedsItsFile]
public sealed class BotsPoolConfig : Asset
{
    [NotEmpty] public BotSpawnConfig[] Bots = [];
}

/// <summary>One kind of rival, and how likely he is against the others.</summary>
public sealed class BotSpawnConfig
{
    public CustomizationsPool Customizations = new();
    public float ProbabilityWeight = 1;
}
