using System.Diagnostics.CodeAnalysis;
using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>
/// The copies of the rivals' settings that races read. Remote configuration and difficulty change them; the assets stay as they are.
/// </summary>
public sealed class BotRuntimeConfig
{
    readonly Dictionary<string, AIBehaviourConfig> aiConfigs = new(StringComparer.Ordinal);

    /// <param name="configs">Behaviours that must have their copy before anybody asks for it.</param>
    public BotRuntimeConfig(GameConfig gameConfig, AIBehaviourConfig[] configs)
    {
        CatchUpTeleport = Clone(gameConfig.BotCatchUpTeleportConfig);
        Respawn = Clone(gameConfig.RespawnConfig);
        foreach (var config in configs)
            Resolve(config);
    }

    public BotCatchUpTeleportConfig CatchUpTeleport { get; }

    public RespawnConfig Respawn { get; }

    /// <summary>Whether rivals who lag far behind come back near the player.</summary>
    public bool AdaptiveRespawnEnabled { get; set; } = true;

    /// <summary>By the names of their assets.</summary>
    public IReadOnlyDictionary<string, AIBehaviourConfig> AIConfigs => aiConfigs;

    /// <summary>The copy of a behaviour: always the same one.</summary>
    [return: NotNullIfNotNull(nameof(source))]
    public AIBehaviourConfig? Resolve(AIBehaviourConfig? source)
    {
        if (source == null)
            return null;
        if (aiConfigs.TryGetValue(source.Name, out var copy))
            return copy;
        copy = Clone(source);
        copy.Tricks = Clone(source.Tricks);
        aiConfigs.Add(source.Name, copy);
        return copy;
    }

    [return: NotNullIfNotNull(nameof(source))]
    public static T? Clone<T>(T? source) where T : Asset => source == null ? null : Assets.Copy(source);
}
