using Dova.CarPhysics;
using Dova.Core;
using Dova.Engine;
using Dova.Play.Riding;

namespace Dova.Play.Scenarios;

/// <summary>The first seconds of the real game on every device: one press starts the race, and the bike goes where it is told.</summary>
static class Controls
{
    [Scenario("controls")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var game = new TestGame(seed: 1);
        foreach (var device in Enum.GetValues<SteeringDevice>())
        {
            game.Load("Beach");
            var car = game.Player.Resolve<CarController>();
            // Only the hands move the bike here, no rival.
            car.RigidBody.ExcludeLayers = LayerMask.OfLayer(GameLayers.Car);
            Try(report, new Hands(device), car, game.Player.Resolve<CarTrackController>());
        }
        return report;
    }

    static void Try(Report report, Hands hands, CarController car, CarTrackController track)
    {
        const float Noticeable = 0.1f, Steered = 0.3f, Settling = 0.6f;
        hands.Accelerate();
        Hold(0, 1.8f);
        report.Check($"{hands}: speed 1.8 s after the first press (m/s)", car.Speed.ToString("0.0"), car.Speed > 28);

        var from = track.TrackPosition.X;
        var side = from > 0 ? -1 : 1;
        var answer = 0f;
        for (var time = Hands.Frame; time <= Steered + 0.001f; time += Hands.Frame)
        {
            hands.Steer(side);
            if (answer == 0 && Way() > Noticeable)
                answer = time;
        }
        Hold(0, Settling);
        var way = Way();
        Hold(0, 0.5f);
        var creep = MathF.Abs(Way() - way);
        report.Check($"{hands}: seconds until the bike answers", answer.ToString("0.00"), answer is > 0 and < 0.2f);
        report.Check($"{hands}: way of {Steered} s of steering (m)", way.ToString("0.0"), way is > 3.5f and < 5.5f);
        report.Check($"{hands}: way left {Settling} s later (m)", creep.ToString("0.00"), creep < 0.4f);

        float Way() => (track.TrackPosition.X - from) * side;

        void Hold(float wish, float seconds)
        {
            for (var time = 0f; time < seconds; time += Hands.Frame)
                hands.Steer(wish);
        }
    }
}
