using System.Diagnostics;
using Dova.Engine.Rendering;
using Dova.Play.Filming;
using Dova.Settings;

namespace Dova.Play.Measuring;

/// <summary>What whole frames of a race take, drawn at places all along it.</summary>
/// <param name="ProcessorMilliseconds">Of all threads: other programs change it far less than the frame rate.</param>
/// <param name="LateShaders">Those that were compiled between the grid and the finish.</param>
sealed record FrameCost(double FramesASecond, double ProcessorMilliseconds, int MostTriangles, int MostDraws, int LateShaders, long Megabytes)
{
    const int Stops = 8;

    /// <summary>What a picture may take at the lowest quality, and at the highest.</summary>
    public static readonly (int Triangles, int Draws) Lowest = (120_000, 150), Highest = (500_000, 300);

    /// <summary>Changes the quality on the grid, as a player does, and keeps a picture of each place.</summary>
    public static FrameCost Of(TestGame game, string level, int quality, float scale, int framesAStop)
    {
        var film = game.Film!;
        var race = new FilmedRace(game, level);
        var settings = game.Resolve<SettingsData>();
        (settings.QualityLevel.Value, settings.RenderScale.Value) = (quality, scale);
        race.Rest(1);
        film.Take().Dispose();
        var shaders = WorldRenderer.Current!.ShaderCount;
        var (seconds, processor, triangles, draws, bytes) = (0.0, 0.0, WorldRenderer.Cost.Triangles, WorldRenderer.Cost.Draws, 0L);
        for (var stop = 0; stop < Stops; stop++)
        {
            race.RideUntil(() => race.Along >= race.Plan.FinishLine * (stop + 0.1f) / Stops);
            // The interface catches up with the frames that weren't drawn.
            game.Picture($"{level}-{quality}-{stop}");
            film.DrawsEveryFrame = true;
            var (start, used) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
            for (var frame = 0; frame < framesAStop; frame++)
            {
                race.RideFrame();
                (triangles, draws) = (Math.Max(triangles, WorldRenderer.Cost.Triangles), Math.Max(draws, WorldRenderer.Cost.Draws));
            }
            film.WaitForDriver();
            seconds += Stopwatch.GetElapsedTime(start).TotalSeconds;
            processor += (Environment.CpuUsage.TotalTime - used).TotalMilliseconds;
            film.DrawsEveryFrame = false;
            bytes = Math.Max(bytes, Environment.WorkingSet);
        }
        race.RideUntil(() => race.Along >= race.Plan.FinishLine - 5);
        film.Take().Dispose();
        var frames = Stops * framesAStop;
        return new FrameCost(frames / seconds, processor / frames, triangles, draws, WorldRenderer.Current.ShaderCount - shaders, bytes >> 20);
    }

    public override string ToString() =>
        $"{FramesASecond:0.0} frames a second, {ProcessorMilliseconds:0.0} ms of all processors, {MostTriangles} triangles, {MostDraws} draws, "
        + $"{LateShaders} late shaders, {Megabytes} MB";
}
