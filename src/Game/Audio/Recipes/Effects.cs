/*
 * Lists the game's sound effects and turns each into recorded takes. An Effect holds a function
 * that draws a wave from a source of chance; Record calls it once per take, then filters, levels
 * and limits the result. Effects.All maps the names of recordings to these descriptions, with the
 * endless ones built by Endless. Nothing is drawn until Record is called.
 */
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;

namespace Dova.Audio.Recipes;

/// <summary>How one effect is drawn, and in how many takes. Endless noises have one take that runs into itself.</summary>
public sealed record Effect(Func<Noise, Wave> Draw, int Takes, bool Loops = false)
{
    /// <summary>Draws all takes, each from its own chance, and makes them equally loud.</summary>
    public RecordedPart[] Record() => [.. Enumerable.Range(0, Takes).Select(take =>
    {
        // The seed depends on the take alone, 7919 for the first and 15838 for the second, so
        // takes differ from each other but come out the same at each run. Whatever lies below 40
        // Hz goes first, so that it doesn't count towards the loudness.
        var wave = Draw(new Noise((uint)(take + 1) * 7919)).Above(40);
        // Levelled before limiting, because the gain may push peaks over the limiter's ceiling.
        wave.Louder(RecordingFile.Loudness - Loudness.Loudest(wave));
        new Limiter(-1.5f, 0.08f).Render(wave);
        // Takes are named from 1. A loop isn't trimmed, since cutting its ends would break the
        // seam where it runs into itself.
        return new RecordedPart($"{take + 1}", Loops ? wave : wave.Trim(), Loops);
    })];
}

/// <summary>Every effect of the game by the name of its recording.</summary>
public static class Effects
{
    /// <summary>
    /// The key is the name of the recording, the number how many takes are drawn. A new effect
    /// needs an entry here, through Endless if its drawing function returns a wave that loops.
    /// </summary>
    public static readonly Dictionary<string, Effect> All = new()
    {
        ["slip-asphalt"] = Endless(Road.Asphalt),
        ["slip-dirt"] = Endless(Road.Dirt),
        ["slip-steel"] = Endless(Road.Steel),
        ["wind"] = Endless(Road.Wind),
        ["traffic"] = Endless(Road.Traffic),
        ["scrape"] = Endless(Impacts.Scrape),
        ["nitro-burn"] = Endless(Nitro.Burn),
        ["tyres"] = Endless(Rides.Tyres),
        ["chain"] = Endless(Rides.Chain),
        ["board"] = Endless(Rides.Board),
        ["scooter"] = Endless(Rides.Scooter),
        ["hover"] = Endless(Rides.Hover),
        ["jet"] = Endless(Rides.Jet),
        ["grating"] = Endless(Rides.Grating),
        ["duck-song"] = Endless(Toys.DuckSong),

        ["push"] = new(Rides.Push, 3),
        ["jump"] = new(Impacts.Jump, 3),
        ["trick-started"] = new(Impacts.Twirl, 4),
        ["soft-landing"] = new(Impacts.SoftLanding, 4),
        ["hard-landing"] = new(Impacts.HardLanding, 4),
        ["hit-metal"] = new(Impacts.Crash, 4),
        ["hit-soft"] = new(Impacts.Bump, 4),
        ["explosion"] = new(Impacts.Explosion, 3),
        ["nitro-ignite"] = new(Nitro.Ignite, 3),
        ["respawn"] = new(Road.Respawn, 3),
        ["overtake"] = new(Road.Overtake, 3),

        ["boost-pad"] = new(Nitro.BoostPad, 3),
        ["nitro-charge"] = new(Nitro.Charge, 3),
        ["nitro-full"] = new(Nitro.Full, 2),
        ["bottle"] = new(Rewards.Bottle, 3),
        ["coin"] = new(Rewards.Coin, 3),
        ["collectible"] = new(Rewards.Collectible, 3),
        ["trick-landed"] = new(Rewards.TrickLanded, 3),
        ["trick-failed"] = new(Rewards.TrickFailed, 3),
        ["race-start"] = new(Rewards.RaceStart, 3),

        ["click"] = new(Touch.Click, 2),
        ["back"] = new(Touch.Back, 2),
        ["denied"] = new(Touch.Denied, 2),
        ["tab"] = new(Touch.Tab, 2),
        ["reward-roll-up"] = new(Rewards.RollUp, 2),
        ["chest"] = new(Rewards.Chest, 2),
        ["purchase"] = new(Rewards.Purchase, 2),
        ["level-up"] = new(Rewards.LevelUp, 2),
    };

    static Effect Endless(Func<Noise, Wave> draw) => new(draw, 1, Loops: true);
}
