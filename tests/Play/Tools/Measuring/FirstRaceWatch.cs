using System.Globalization;
using Dova.Engine;
using Dova.EntryPoint;
using Dova.UI;
using Newtonsoft.Json;
using Panto;

namespace Dova.Play.Measuring;

/// <summary>The longest frames of a race, in milliseconds: by the main thread's own work, and by the clock.</summary>
sealed record RaceFrames(double MostWork, string Busiest, double Longest, string LongestAt);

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
                JsonConvert.SerializeObject(new RaceFrames(frames.MostWork, frames.Busiest, most, text)));
        };
    }

    /// <summary>What a game that was played in this folder has left there.</summary>
    public static RaceFrames Read(string folder) => JsonConvert.DeserializeObject<RaceFrames>(File.ReadAllText(Path.Combine(folder, FileName)))!;
}
