/*
 * Checks the layer masks and target flags of a level's configs while its scope is being set up.
 * Check passes each rule to its local function Require, which throws a LevelRuleException at the
 * first one broken, so later rules go unreported until that one is mended.
 */
using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>A mask that was left unset switches a feature off, and the race goes on all the same: nobody would notice.</summary>
public static class MaskRules
{
    /// <summary>Throws with the rule's name and the asset when one is broken.</summary>
    public static void Check(string level, AIObstacleSensorConfig sensor, GameConfig game, NitroConfig nitro,
        IEnumerable<AIBehaviourConfig> behaviours)
    {
        var (respawn, catchUp) = (game.RespawnConfig, game.BotCatchUpTeleportConfig);
        var seen = sensor.ObstaclesMask;
        // Fails in two ways: on an empty mask, and on one that holds the road or the cars.
        Require(seen != LayerMask.None && !seen.Contains(GameLayers.Road) && !seen.Contains(GameLayers.Car),
            "rivals see obstacles, and neither road nor cars", sensor);
        Require(respawn.RespawnRayMask.Contains(GameLayers.Road), "cars come back onto the road", respawn);
        Require(IsPassable(respawn.InvincibilityExcludeCollisionLayers), "invincible cars pass through things, but not the road", respawn);
        Require(catchUp.SurfaceRayMask.Contains(GameLayers.Road), "rivals who catch up come onto the road", catchUp);
        Require(nitro.PenetrationMask.Contains(GameLayers.Obstacle), "nitro finds what it breaks through", nitro);
        foreach (var behaviour in behaviours)
        {
            // A behaviour that never detects anything may have any flags. Otherwise they must be
            // exactly these two: one alone fails, and so does a third beside them.
            Require(behaviour.DetectionProbability <= 0 || behaviour.LocatorMask == (LocatorTargetFlags.SpeedBooster | LocatorTargetFlags.Collectible),
                "rivals who look for targets know all kinds, or the first stranger ends their search", behaviour);
            Require(IsPassable(behaviour.ObstaclesLayer), "unseen rivals pass through obstacles, but not the road", behaviour);
        }

        void Require(bool holds, string rule, Asset asset)
        {
            if (!holds)
                throw new LevelRuleException($"The level '{level}' breaks the rule \"{rule}\": {asset.Name}.");
        }
    }

    /// <summary>
    /// An empty mask holds no road either, so it has to be ruled out separately.
    /// </summary>
    static bool IsPassable(LayerMask mask) => mask != LayerMask.None && !mask.Contains(GameLayers.Road);
}
