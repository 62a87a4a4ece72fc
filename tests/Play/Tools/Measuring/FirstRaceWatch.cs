using System.Globalization;
using Dova.Engine;
using Dova.EntryPoint;
using Dova.UI;
using Newtonsoft.Json;
using Panto;

namespace Dova.Play.Measuring;

/// <summary>The longest frames of a race, in milliseconds: by the main thread's own work, and by the clock.</summary>
sealed record RaceFrames(double Seconds, string Busiest, double Longest, string LongestAt);

/// <summary>Sits in the real program, and writes down how its first race went when the program ends.</summary>
static class FirstRaceWatch
{
    const string FileName = "frames.json";

    public static void Begin()
    {
        var start = 0.0;
        var frames = new FrameTimes { Place = () => string.Create(CultureInfo.InvariantCulture, $"{Time.RealNow - start:0.0} s") };
        FrameLoop.Add(FramePhase.Events, () =>
        {
            if (ContainerProvider.Instance.Resolve<UIFrame>()?.CurrentWindow is RaceScreen)
                return;
            frames.Forget();
            start = Time.RealNow;
        });
        App.Quitting += () =>
        {
            var (most, text) = frames.LongestAt(_ => true);
            File.WriteAllText(Path.Combine(App.PersistentDataPath, FileName),
                JsonConvert.SerializeObject(new RaceFrames(Time.RealNow - start, frames.Busiest, most, text)));
        };
    }

    /// <summary>What the last game that was played in this folder has left there. It is taken away, so that no later game can pass with it.</summary>
    public static RaceFrames Take(string folder)
    {
        var path = Path.Combine(folder, FileName);
        var frames = JsonConvert.DeserializeObject<RaceFrames>(File.ReadAllText(path))!;
        File.Delete(path);
        return frames;
    }
}
