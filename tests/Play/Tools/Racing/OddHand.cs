using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Tracks;
using Weftline;

namespace Dova.Play.Racing;

/// <summary>A way to ride that nobody thinks of who builds a track.</summary>
/// <param name="Steer">Gives the stick, or nothing where a sensible rider steers.</param>
sealed record OddHand(string Name, Func<OddHand.Ride, float?> Steer)
{
    /// <summary>Metres before a leap or a gate in which he fires his nitro, and in which he comes over to a pad or a ramp.</summary>
    const float Nitro = 40, Late = 14;

    public static readonly OddHand[] All =
    [
        new("keeps to the left edge", _ => -1),
        new("keeps to the right edge", _ => 1),
        new("keeps to the left edge on nitro", _ => -1) { FiresNitro = true },
        new("keeps to the right edge on nitro", _ => 1) { FiresNitro = true },
        new("crosses the road again and again on nitro", ride => ride.Seconds % 2.2f < 1.1f ? -1 : 1) { FiresNitro = true },
        new("comes onto pads and ramps from the left", ride => ride.ComeFrom(-4)),
        new("comes onto pads and ramps from the right", ride => ride.ComeFrom(4)) { FiresNitro = true },
        new("rides the left edges of ramps", ride => ride.SteerTo(ride.NextPrize(60, isRamp: true)?.X - 2.1f)),
        new("rides the right edges of ramps", ride => ride.SteerTo(ride.NextPrize(60, isRamp: true)?.X + 2.1f)) { FiresNitro = true },
        new("burns nitro into every leap and gate", _ => null) { FiresNitro = true },
        new("wrecks at every leap and gate", _ => null) { Wrecks = true },
        new("steers at random", ride => ride.Whim),
    ];

    /// <summary>Before every leap and gate, whatever is in his meter.</summary>
    public bool FiresNitro { get; init; }

    /// <summary>At one leap or gate just before it, at the next on it, then behind it.</summary>
    public bool Wrecks { get; init; }

    /// <summary>One race of it.</summary>
    public sealed class Ride
    {
        readonly OddHand hand;
        readonly CarRaceData player;
        readonly ScriptedRider rider;
        readonly RandomSource dice;
        readonly (Vector3 Place, bool IsRamp)[] prizes;
        readonly float[] crossings;
        int next;
        float whimFor;

        public Ride(OddHand hand, TestGame game, int seed)
        {
            (this.hand, dice) = (hand, new RandomSource(seed));
            (player, rider) = (game.Race.Resolve<RaceSystem>().Cars[0], new ScriptedRider(RiderSkill.Average, game.Cars, new RandomSource(seed)));
            var (road, track) = (game.Race.Resolve<Racetrack>().Owner, game.Race.Resolve<TrackCache>());
            var leaps = road.GetComponentsInChildren<TrickTrigger>().Select(leap => leap.GetComponent<Engine.Physics.BoxCollider>()!).ToArray();
            prizes = [.. road.GetComponentsInChildren<SpeedBoosterTrigger>().Select(pad => (PlaceOf(pad), false))
                .Concat(leaps.Where(box => box.Size.X < StretchPlan.NarrowWidth).Select(box => (PlaceOf(box), true))).OrderBy(prize => prize.Item1.Z)];
            crossings = [.. leaps.Concat<Component>(road.GetComponentsInChildren<RiderVehicleChangeTrigger>()).Select(thing => PlaceOf(thing).Z).Order()];

            Vector3 PlaceOf(Component thing)
            {
                track.TryGetNearest(thing.Transform.Position, out var point);
                Matrix4x4.Invert(point.WorldFromSegment, out var toSegment);
                return Vector3.Transform(thing.Transform.Position, toSegment) with { Z = point.Z };
            }
        }

        public float Seconds { get; private set; }

        /// <summary>Where he holds the stick for a while.</summary>
        public float Whim { get; private set; }

        float Along => player.Car.TrackPosition.Z;

        public void Go(float frame)
        {
            Seconds += frame;
            if ((whimFor -= frame) < 0)
                (whimFor, Whim) = (dice.Range(0.1f, 0.9f), dice.Range(-1.3f, 1.3f));
            rider.Ride(frame);
            if (hand.Steer(this) is { } stick)
                TestGame.Steer(Math.Clamp(stick, -1, 1), 1);
            // From the start line again when he has come round.
            if (next > 0 && Along < crossings[next - 1] - 400)
                next = 0;
            if (next >= crossings.Length || Along < crossings[next] - (hand.Wrecks ? 15 - 20 * (next % 3) : Nitro))
                return;
            next++;
            if (hand.Wrecks)
                player.CarHealth.Explode(null);
            if (!hand.FiresNitro)
                return;
            player.Nitro.AddCharge(ChargeData.Of(player.Nitro.FullCharge));
            rider.Stunts.FireNitro();
        }

        /// <summary>The next pad or ramp so close ahead.</summary>
        public Vector3? NextPrize(float within, bool isRamp = false)
        {
            foreach (var (place, isOne) in prizes)
                if (place.Z > Along && place.Z < Along + within && (isOne || !isRamp))
                    return place;
            return null;
        }

        /// <summary>Keeps so far beside what comes next, and goes over to it at the last moment.</summary>
        public float? ComeFrom(float aside) =>
            NextPrize(60) is not { } prize ? null : prize.Z - Along < Late ? -aside : SteerTo(prize.X + aside);

        public float? SteerTo(float? across) => across - player.Car.TargetTrackPosition.X;
    }
}
