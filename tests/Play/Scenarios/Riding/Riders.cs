/*
 * Runs the parts of the riders scenario one after another on a single game and a single report.
 * Run picks the parts by name and by whether there is a film, and ends with the faults that the
 * game has gathered. Ride, the first part, waits for six moments of a race and compares the
 * rider's pose at each. RigOf, RiderOf and From serve the other parts too, to reach the rider and
 * to photograph from a camera of their own.
 */
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Cameras;
using Dova.Play.Filming;
using Dova.Play.Measuring;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>Riders in a race and in a wreck, and with a folder also in all their clothes.</summary>
static partial class Riders
{
    /// <param name="args">A folder for the pictures, and a part of the names of the parts that are wanted.</param>
    [Scenario("riders")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = Film.For(args);
        using var game = new TestGame(film: film);
        (string Name, bool NeedsFilm, Action<Report, TestGame> Play)[] parts =
        [
            ("ride", false, Ride), ("wrecks", false, Wreck), ("changes", false, ChangeClothes), ("crash", true, FilmCrash),
            ("clothes", true, FilmClothes), ("rivals", true, FilmRivals), ("clips", true, FilmClips), ("icons", true, FilmIcons),
        ];
        // A missing second argument becomes an empty string, which every name contains. With "cl",
        // clothes and clips are played. Without a film, the parts that need one are passed over.
        foreach (var (name, needsFilm, play) in parts)
            if ((film != null || !needsFilm) && name.Contains(args.ElementAtOrDefault(1) ?? "", StringComparison.Ordinal))
                play(report, game);
        // Comes last, so that it covers the parts played before it. Repeated messages are listed
        // once.
        report.Check("warnings and errors", string.Join(" | ", game.Faults.Distinct().DefaultIfEmpty("none")), game.Faults.Count == 0);
        return report;
    }

    /// <summary>
    /// Reads the rig that is active at the moment of the call, so ask again after a change of
    /// vehicle.
    /// </summary>
    static VehicleRig RigOf(CarScope car) => car.Resolve<VehicleRigController>().ActiveVehicleRig!;

    static SceneObject RiderOf(CarScope car) => RigOf(car).characterSocket!.Character!;

    static IKLimb[] LimbsOf(FullBodyIK body) => [body.LeftArm, body.RightArm, body.LeftLeg, body.RightLeg];

    static void Ride(Report report, TestGame game)
    {
        var race = new FilmedRace(game, "Beach");
        var animator = RigOf(game.Player).GetComponent<Animator>()!;
        var body = RiderOf(game.Player).GetComponent<FullBodyIK>()!;
        var (shapes, shots, farthest) = (new List<Vector3[]>(), new List<SKBitmap>(), 0f);
        race.Rest(1);
        Take("rest", () => true);
        Take("cruise", () => Holds("Cruise") && MathF.Abs(Hang()) < 0.15f);
        Take("bend", () => MathF.Abs(Hang()) > 0.55f && (Holds("Cruise") || Holds("Tuck")));
        // Accepts just the middle of the clip, from 22 to 60 %, so that the picture shows the pull
        // and not its start or end.
        Take("boost", () => Holds("Yank") && animator.GetCurrentState().NormalizedTime is > 0.22f and < 0.6f);
        Take("air", () => Holds("Air") && animator.GetCurrentState().NormalizedTime > 0.4f);
        Take("landing", () => animator.GetLayerWeight(2) > 0.6f && !Holds("Air") && !animator.IsInTransition());
        // Pictures come in pairs, game camera first and side view second. Splitting them by even
        // and odd index gives two rows of the first kind and then two of the second.
        game.Film?.SaveStrip("ride", [.. shots.Where((_, i) => i % 2 == 0), .. shots.Where((_, i) => i % 2 == 1)], columns: 3);

        // Two poses are as far apart as their most different joint: 2 cm at the pelvis and 30 cm
        // at a hand count as 30. The smallest such value among the 15 pairs must exceed 0.1 m.
        var nearest = shapes.SelectMany((one, i) => shapes.Skip(i + 1).Select(other => one.Zip(other, Vector3.Distance).Max())).Min();
        report.Check("the two most alike of six poses differ at some joint by, cm", $"{nearest * 100:0}", nearest > 0.1f);
        report.Check("hands and feet that hold on are off their targets by at most, cm", $"{farthest * 100:0.0}", farthest < 0.02f);

        bool Holds(string state) => animator.GetCurrentState().IsName(state) && !animator.IsInTransition();

        float Hang() => animator.GetFloat(Animator.Hash("Hang"));

        void Take(string name, Func<bool> moment)
        {
            var isSeen = race.RideUntil(() =>
            {
                // Measured throughout the ride to the moment, not just when it comes. A limb with
                // less pull is left out, since it is not fully held to its target.
                foreach (var limb in LimbsOf(body).Where(limb => limb.Pull > 0.99f && body.Enabled))
                    farthest = Math.Max(farthest, Vector3.Distance(limb.End.Position, limb.Effector.Target!.Position));
                return moment();
            }, 70);
            report.Check($"{name} at, m", $"{race.Along:0}", isSeen);
            // Taken in the space of the body, so that the car's place and heading do not count as
            // a difference in pose. The joints keep one order, as they are later compared by
            // index.
            shapes.Add([.. LimbsOf(body).Select(limb => limb.Lower).Append(body.Head).Append(body.Pelvis)
                .Select(joint => body.Transform.InverseTransformPoint(joint.Position))]);
            if (game.Film is not { } film)
                return;
            shots.AddRange(film.Take(), From(game, body.Owner, new Vector3(-3.1f, 0.4f, 0.9f), new Vector3(0, 0.1f, 0.2f)));
            // Second from the end is the game camera's picture, because the side view was added
            // after it.
            film.Save($"ride-{name}", shots[^2]);
            if (name == "rest")
                report.Check("draws with six riders on the grid", WorldCost(), WorldCost() <= FrameCost.Highest.Draws);
        }
    }

    static int WorldCost() => Engine.Rendering.WorldRenderer.Cost.Draws;

    /// <summary>Both places are in the space of the object.</summary>
    static SKBitmap From(TestGame game, SceneObject stand, Vector3 eye, Vector3 target, float fieldOfView = 40)
    {
        // The lens hangs on the object and so moves with it. Its priority of 100 is meant to
        // outrank the game's cameras.
        var lens = new SceneObject("Lens", stand)
            .AddComponent<VirtualCamera>(camera => (camera.Priority, camera.Lens.FieldOfView) = (100, fieldOfView));
        lens.Transform.SetLocalPose(eye, Rotations.Look(target - eye));
        var picture = game.Film!.Take(frame: 0.001f);
        // Removed at once, so that the next picture is again from the game's own camera.
        lens.Owner.DestroyNow();
        return picture;
    }
}
