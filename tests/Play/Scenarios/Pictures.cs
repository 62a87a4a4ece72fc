using Dova.Camera;
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.EntryPoint;
using Dova.Inputs;
using Dova.Play.Filming;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>The race as its player sees it.</summary>
static class Pictures
{
    public static Report Run(string[] args)
    {
        var report = new Report();
        App.Reset();
        using var film = new Film(args.Length > 0 ? args[0] : Path.Combine(Path.GetTempPath(), "dova-pictures"));
        var art = BakedArt.Folder;
        App.PersistentDataPath = Directory.CreateTempSubdirectory("dova-pictures").FullName;
        BakedArt.Folder = art;
        App.Start(BootScene.Name);
        var game = Scenes.FindComponent<GameScope>()!;
        game.Resolve<LevelsDataManager>().CompletedCount.Value = int.Parse(args[1]);
        film.Use(game.Resolve<GameCamera>().Camera);
        FrameLoop.RunFrames(90);
        film.Save("start", film.Take());
        var player = Scenes.FindComponents<CarScope>().First(car => car.Resolve<CarIdentityData>().IsPlayer);
        player.Resolve<CarHealth>().IsInvincible = true;
        game.Resolve<CarInputsProvider>().HoldAcceleration(game);
        FrameLoop.RunFrames(2);
        player.Resolve<BaseController>().Poses(null);
        var track = player.Resolve<CarTrackController>();
        var strip = new List<SKBitmap>();
        for (var i = 0; i < 12; i++)
        {
            for (var f = 0; f < 180; f++)
            {
                track.UpdateTargetTrackPositionInputs(1, new Vector2(MathF.Sin((float)Time.Now) * 2, 0), 0.02f);
                FrameLoop.RunFrames(1, Film.Frame);
            }
            strip.Add(film.Take());
            Console.WriteLine($"{track.TrackPosition} {player.Resolve<CarController>().Speed}");
        }
        film.SaveStrip("strip", strip, 3);
        return report;
    }
}
