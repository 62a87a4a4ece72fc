/*
 * Takes strips of pictures of the vehicles on the proving ground. FilmAll names the strips, and
 * its Strip gives each wanted one an empty list, lets one of the other methods fill it and saves
 * it. Those methods load the game afresh, ride to set places and add pictures in the order in
 * which they appear on the strip. They use the game's own camera, or From for a view of their own,
 * so the game must have been made with a film.
 */
using Dova.Art.Vehicles;
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Input;
using Dova.Riding;
using SkiaSharp;

namespace Dova.Play.Scenarios;

static partial class Vehicles
{
    static void FilmAll(Film film, TestGame game, string wanted)
    {
        foreach (var skin in (string[])["bike_volt", "skateboard_blaze", "skateboard_nova", "scooter_mint"])
            Strip(skin, shots => FilmRide(shots, game, skin));
        Strip("wing", shots => FilmFlight(shots, game));
        Strip("wrecks", shots => FilmWrecks(shots, game));
        Strip("marks", shots => FilmMarks(shots, game));
        Strip("skins", shots => FilmSkins(shots, game));

        void Strip(string name, Action<List<SKBitmap>> take)
        {
            // Tested before anything is ridden, so an unwanted strip costs no time. "skate" takes
            // both skateboards, and an empty string takes all strips.
            if (!name.Contains(wanted, StringComparison.Ordinal))
                return;
            var shots = new List<SKBitmap>();
            take(shots);
            film.SaveStrip(name, shots, columns: 4);
        }
    }

    /// <summary>At rest, pushing off, on sand and steel, leaning, boosted, jumping, landing, on nitro; then the change to the wing.</summary>
    static void FilmRide(List<SKBitmap> shots, TestGame game, string skin)
    {
        Load(game, skin);
        var car = game.Player.Resolve<CarController>();
        TestGame.Run(0.5f);
        Take();
        RideTo(game, 22);
        shots.Add(From(game, new Vector3(3.2f, 0.8f, 1.2f)));
        TakeAt(ProvingGround.Sand + 50);
        TakeAt(ProvingGround.Steel + 50);
        TakeAt(ProvingGround.Bend + 60);
        shots.Add(From(game, new Vector3(1.6f, 0.7f, 3.2f)));
        // Started after the pictures of the lean, so that the boost shows at the next stop, 65 m
        // further on.
        game.Player.Resolve<CarSpeedModifySystem>().Start(null, "pad");
        TakeAt(ProvingGround.Bend + 125);
        TakeAt(ProvingGround.Ramp + 50);
        // The picture before this is taken after the ramp; the next waits for the ground and 0.1 s
        // more, to catch the landing.
        game.Expect(() => car.IsGrounded, 5, "landing");
        TestGame.Run(0.1f);
        Take();
        var nitro = game.Player.Resolve<CarNitroSystem>();
        nitro.Enabled.Value = true;
        nitro.StartWithParams(0.4f, recoverCharge: false);
        TestGame.Run(0.8f);
        Take();
        // One picture 25 m before the gate and one 9 m past it, to show the vehicle before and
        // after the change.
        foreach (var metres in (float[])[-25, 9])
            TakeAt(ProvingGround.WingGate + metres);

        void Take() => shots.Add(game.Film!.Take());

        void TakeAt(float along)
        {
            RideTo(game, along);
            Take();
        }
    }

    static void FilmFlight(List<SKBitmap> shots, TestGame game)
    {
        Load(game, "wing_blaze");
        RideTo(game, ProvingGround.Gap);
        shots.Add(game.Film!.Take());
        shots.Add(From(game, new Vector3(2.2f, 1.2f, 2.4f)));
        foreach (var key in (Key[])[Key.Up, Key.Right, Key.Left, Key.Down])
        {
            // Lets go of the last key before the next is pressed, so that each picture shows the
            // answer to one key.
            Devices.ReleaseAll();
            Devices.Press(key);
            TestGame.Run(0.55f);
            shots.Add(game.Film.Take());
        }
        // The last key would otherwise stay pressed during the rides to the gates.
        Devices.ReleaseAll();
        // Each gate has a picture before and one 8 or 9 m after it. With the two views and four
        // keys above, that makes twelve.
        foreach (var along in (float[])[ProvingGround.BikeGate - 40, ProvingGround.BikeGate + 9, ProvingGround.BoardGate - 25,
            ProvingGround.BoardGate + 8, ProvingGround.ScooterGate - 25, ProvingGround.ScooterGate + 8])
        {
            RideTo(game, along);
            shots.Add(game.Film.Take());
        }
    }

    static void FilmWrecks(List<SKBitmap> shots, TestGame game)
    {
        foreach (var (skin, along) in ((string, float)[])[("bike_iron", 150), ("skateboard_mint", 150), ("wing_volt", ProvingGround.Gap + 110)])
        {
            // Loads again for each vehicle, because the one before ended as a wreck.
            Load(game, skin);
            RideTo(game, along);
            game.Player.Resolve<CarHealth>().Explode(null);
            // These are waits, not times since the explosion: the pictures come at 0.12, 0.42,
            // 0.87 and 1.47 s. Four per vehicle fill a row.
            foreach (var seconds in (float[])[0.12f, 0.3f, 0.45f, 0.6f])
            {
                TestGame.Run(seconds);
                shots.Add(game.Film!.Take());
            }
        }
    }

    /// <summary>From above: after the start, a calm straight, a swerve and a landing.</summary>
    static void FilmMarks(List<SKBitmap> shots, TestGame game)
    {
        Load(game, isAlone: true);
        foreach (var (along, aside) in ((float, float)[])[(32, 0), (120, 0), (150, 9), (170, -9)])
        {
            RideTo(game, along, aside);
            // The stop at 150 with 9 aside just prepares the swerve to -9 and gets no picture.
            // Those at 32, 120 and 170 do, and the landing makes the fourth.
            if (aside <= 0)
                shots.Add(FromAbove());
        }
        RideTo(game, ProvingGround.Ramp + 50);
        game.Expect(() => game.Player.Resolve<CarController>().IsGrounded, 5, "landing");
        TestGame.Run(0.6f);
        shots.Add(FromAbove());

        // Looks at a point 10 m behind the car, where the marks it has just left lie.
        SKBitmap FromAbove() => From(game, new Vector3(9, 22, -10), new Vector3(0, 0, -10));
    }

    static void FilmSkins(List<SKBitmap> shots, TestGame game)
    {
        Load(game, isAlone: true);
        foreach (var look in VehicleLook.All)
        {
            var model = VehicleArt.Create(look.Id, game.Player.Owner);
            // One picture is added per look, so the count of pictures serves as an index: even
            // ones stand straight, odd ones are turned by 70 degrees.
            model.Transform.SetLocalPose(new Vector3(0, -0.25f, 8), Rotations.Euler(0, shots.Count % 2 * 70, 0));
            // Brings the camera nearer to the flat boards and lowers its aim: 0.5 gives an offset
            // of (1.3, 0.65, 0.65) and a target height of -0.05, 0.85 one of 0.3.
            var size = look.Shape is VehicleShape.Skateboard or VehicleShape.HoverBoard ? 0.5f : 0.85f;
            shots.Add(From(game, new Vector3(0, 0, 8) + new Vector3(2.6f, 1.3f, 1.3f) * size, new Vector3(0, size - 0.55f, 8)));
            // The next model stands in the same spot, so this one has to go first.
            model.Destroy();
        }
    }

    /// <summary>Both places are in the space of the player's car.</summary>
    static SKBitmap From(TestGame game, Vector3 eye, Vector3? target = null)
    {
        var lens = new SceneObject("Lens", game.Player.Owner)
            .AddComponent<VirtualCamera>(camera => (camera.Priority, camera.Lens.FieldOfView) = (100, 40));
        // Without a target the camera aims 0.6 m above the car's origin. Eye and target must
        // differ, or there is no direction to look in.
        lens.Transform.SetLocalPose(eye, Rotations.Look((target ?? Vector3.UnitY * 0.6f) - eye));
        var picture = game.Film!.Take();
        lens.Owner.Destroy();
        return picture;
    }
}
