/*
 * Wrecks the player's car many times and judges how the thrown rider fares until the respawn.
 * Wreck plays ten wrecks in each of four races, through Throw or a barrier, and after each one
 * Watch follows the ragdoll and updates the totals that are checked at the end. Crosses and
 * IsHidden answer its questions with raycasts. FilmCrash has no such measurements: it photographs
 * the moments after the first barrier of two levels.
 */
using Dova.CarPhysics;
using Dova.CharacterMeta;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;
using Dova.Play.Filming;
using SkiaSharp;

namespace Dova.Play.Scenarios;

static partial class Riders
{
    static void Wreck(Report report, TestGame game)
    {
        var (widestGap, lost, hiddenLongest, bonesOff, ends) = (0f, 0, 0f, 0f, new List<Vector3>());
        // The fixed seed draws the same series of distances and speeds in each run.
        var dice = new RandomSource(5);
        foreach (var level in (string[])["Beach", "Harbour", "Neon", "Beach"])
        {
            var race = new FilmedRace(game, level);
            var (car, health) = (game.Player.Resolve<CarController>(), game.Player.Resolve<CarHealth>());
            var ragdoll = RiderOf(game.Player).GetComponent<RagdollController>()!;
            var joints = ragdoll.Owner.GetComponentsInChildren<CharacterJoint>();
            // The joints' places before the first wreck, which Watch compares with those after
            // each respawn. Both lists must keep the same order, as they are paired by index.
            var offsets = joints.ConvertAll(joint => joint.Transform.LocalPosition);
            for (var i = 0; i < 10; i++)
            {
                // The third wreck of a race uses a real barrier if the first one is still at least
                // 30 m ahead: with a barrier at 200, up to 170. If it is nearer, already passed or
                // missed, the car is thrown like the others.
                if (i != 2 || race.Along > race.Plan.Objects.First(item => item.Template == "Track/Barrier").Position.Z - 30
                    || !race.RideIntoBarrier())
                {
                    race.Ride(dice.Range(1f, 3));
                    // Explode should find a car that can be hurt, stands on the ground and is
                    // moving.
                    race.RideUntil(() => !health.IsInvincible && car.IsGrounded && car.Speed > 25);
                    Throw(dice.Range(30f, 50));
                }
                Watch();
            }

            void Throw(float speed)
            {
                // The speed is set and simulated for a moment before Explode, so that the wreck
                // starts with it.
                car.GetComponent<RigidBody>()!.Velocity = car.Transform.Forward * speed;
                TestGame.Run(0.02f);
                health.Explode(null);
            }

            void Watch()
            {
                var (end, isLost, hidden) = (Vector3.Zero, false, 0f);
                // The car's pose at the crash, kept because the respawn can move the car. The
                // rider's end is turned into this frame, so that wrecks at different places and
                // headings can be compared.
                var from = (car.Transform.Position, car.Transform.Rotation);
                var last = ragdoll.Bodies[0].Position;
                game.Expect(() =>
                {
                    if (!ragdoll.IsActive)
                        return true;
                    var pelvis = ragdoll.Bodies[0].Position;
                    widestGap = Math.Max(widestGap, joints.Max(joint => joint.Gap));
                    // Tests the whole way since the last look and not just the new place, so that
                    // a fast body cannot slip through a thin rail unseen.
                    isLost |= Crosses(last, pelvis, "Road", "Rail");
                    // Adds up one unbroken stretch and starts again at 0 once the rider is seen.
                    // An obstacle whose renderer has an opacity below 0.5 does not hide him.
                    hidden = IsHidden(pelvis, game.Camera.Transform.Position) ? hidden + TestGame.Frame : 0;
                    hiddenLongest = Math.Max(hiddenLongest, hidden);
                    (last, end) = (pelvis, Vector3.Transform(pelvis - from.Position, Quaternion.Conjugate(from.Rotation)));
                    return false;
                }, 6, "respawn");
                // Counts a rider once, however often he crossed something.
                lost += isLost ? 1 : 0;
                ends.Add(end);
                // Read after the wait has ended, when the ragdoll is no longer active and the
                // bones should be back in place.
                bonesOff = Math.Max(bonesOff,
                    joints.Zip(offsets, (joint, offset) => Vector3.Distance(joint.Transform.LocalPosition, offset)).Max());
                bonesOff = Math.Max(bonesOff, Vector3.Distance(ragdoll.Transform.Position, RigOf(game.Player).CharacterSocket.Position));
            }
        }
        // Compares each pair once: 40 ends make 780 pairs.
        var nearest = ends.SelectMany((one, i) => ends.Skip(i + 1).Select(other => Vector3.Distance(one, other))).Min();
        report.Add("wrecks", $"{ends.Count}, thrown {ends.Min(end => end.Length()):0} to {ends.Max(end => end.Length()):0} m");
        // Limits are in metres while the texts are in centimetres or millimetres: 0.08 is 8 cm
        // here, and 0.001 below is 1 mm.
        report.Check("widest gap in a joint, cm", $"{widestGap * 100:0.0}", widestGap < 0.08f);
        report.Check("riders under the road or through a rail", lost, lost == 0);
        report.Check("the two most alike end apart by, cm", $"{nearest * 100:0}", nearest > 0.03f);
        report.Check("longest that a rider is hidden from the camera, s", $"{hiddenLongest:0.00}", hiddenLongest < 0.3f);
        report.Check("bones off their place after a respawn, mm", $"{bonesOff * 1000:0.0}", bonesOff < 0.001f);
    }

    /// <summary>
    /// Equal points are ruled out first, because normalizing a zero vector gives no direction for
    /// the ray.
    /// </summary>
    static bool Crosses(Vector3 from, Vector3 to, params string[] layers) =>
        from != to && PhysicsWorld.Raycast(from, Vector3.Normalize(to - from), Vector3.Distance(from, to), LayerMask.Of(layers), out _);

    /// <summary>Not by what the game lets him be seen through.</summary>
    static bool IsHidden(Vector3 rider, Vector3 eye) => Crosses(eye, rider, "Road")
        || PhysicsWorld.Raycast(eye, Vector3.Normalize(rider - eye), Vector3.Distance(eye, rider), LayerMask.Of("Obstacle"), out var hit)
        && hit.Body!.Owner.GetComponentInChildren<Renderer>() is not { Opacity: < 0.5f };

    static void FilmCrash(Report report, TestGame game)
    {
        var shots = new List<SKBitmap>();
        foreach (var level in (string[])["Beach", "Harbour"])
        {
            var race = new FilmedRace(game, level);
            report.Check($"into the first barrier of {level}", race.RideIntoBarrier(), game.Player.Resolve<CarHealth>().IsExploded);
            for (var i = 0; i < 8; i++)
            {
                // The eight pictures run from 0.1 s to 0.1 + 7 * 0.235 = 1.745 s after the ride
                // into the barrier, and fill two rows per level.
                race.Rest(i == 0 ? 0.1f : 0.235f);
                shots.Add(game.Film!.Take());
            }
        }
        game.Film!.SaveStrip("crash", shots, columns: 4);
    }
}
