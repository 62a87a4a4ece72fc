using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.EntryPoint;
using Dova.Inputs;

namespace Dova.Play.Scenarios;

static class Race
{
    public static Report Run(string[] args)
    {
        var report = new Report();
        App.Reset();
        App.Start(BootScene.Name);
        var game = Scenes.FindComponent<GameScope>()!;
        FrameLoop.RunFrames(100);
        var inputs = game.Resolve<CarInputsProvider>();
        inputs.HoldAcceleration(report);
        FrameLoop.RunFrames(2);
        for (var i = 0; i < 100; i++)
        {
            FrameLoop.RunFrames(60);
            foreach (var car in Scenes.FindComponents<CarScope>())
            {
                var track = car.Resolve<Dova.CarPhysics.CarTrackController>();
                var c = car.Resolve<Dova.CarPhysics.CarController>();
                Console.Write($"{track.TrackPosition.Z:0},{track.TrackPosition.X:0.0},{c.Speed:0}{(car.Resolve<CarHealth>().IsExploded ? "X" : "")} ");
            }
            Console.WriteLine(string.Join(",", Scenes.All.Select(s => s.Name)));
        }
        return report;
    }
}
