using Dova.Core.Gameplay.Obstacles;
using Dova.Core.Levels;
using Dova.Engine;
using Weftline;

namespace Dova.Play.Racing;

/// <summary>Somebody wrecks at everything that stands on a track, and each time holds the stick like this until he is past it.</summary>
static class UnluckyRide
{
    /// <summary>A wreck this close to a thing happened there, and so far behind it he is past.</summary>
    const float Near = 10;

    /// <summary>After so many wrecks at one place there is no way past it.</summary>
    const int Enough = 5;

    /// <summary>Gives the most wrecks at one place, and where that was.</summary>
    public static (int Wrecks, string Place) Ride(TestGame game, string level, float stick)
    {
        game.Load(level);
        var player = game.Race.Resolve<RaceSystem>().Cars[0];
        IEnumerable<float> places = game.Race.Resolve<Racetrack>().Owner.GetComponentsInChildren<IDeathObstacle>()
            .Select(thing => ((Component)thing).Owner.GetComponentInParent<RacetrackRelative>()?.position.Z).OfType<float>().Distinct().Order();
        var (most, wrecks, next) = ((Wrecks: 0, Place: level), 0, 0f);
        player.CarHealth.Exploded += _ => wrecks += MathF.Abs(player.Along() - next) < Near ? 1 : 0;
        foreach (var place in places)
        {
            (wrecks, next) = (0, place);
            RideTo(0, place - 1);
            if (wrecks == 0)
                player.CarHealth.Explode(null);
            RideTo(stick, place + Near);
            if (wrecks > most.Wrecks)
                most = (wrecks, FormattableString.Invariant($"{level} at {place} m"));
            if (wrecks >= Enough)
                break;
        }
        return most;

        void RideTo(float stick, float place)
        {
            TestGame.Steer(stick, 1);
            game.Expect(() => player.Along() > place && !player.CarHealth.IsExploded || wrecks >= Enough, RaceRecord.Longest, $"{level}, {place} m");
        }
    }
}
