using Dova.Play;
using Dova.Play.Scenarios;

var scenarios = new Dictionary<string, Func<string[], Report>>
{
    ["drawing"] = Drawing.Run,
    ["boot"] = Boot.Run,
    ["controls"] = Controls.Run,
    ["first-race"] = FirstRace.Run,
    ["gallery"] = Gallery.Run,
    ["hud"] = HudCost.Measure,
    ["hud-film"] = HudFilm.Run,
    ["particles"] = Particles.Run,
    ["physics"] = Physics.Run,
    ["pop-ups"] = PopUps.Draw,
    ["pictures"] = Pictures.Run,
    ["race"] = Race.Run,
    ["race-quick"] = Race.RunQuick,
    ["ride"] = Ride.Run,
    ["saves"] = Saves.Run,
    ["screens"] = Screens.Draw,
    ["soak"] = Soak.Run,
    ["sound"] = Sound.Run,
    ["tour"] = Tour.Run,
    ["tracks"] = Tracks.Run,
    ["window"] = RealWindow.Run,
};

if (args.Length == 0 || !scenarios.TryGetValue(args[0], out var run))
{
    Console.Error.WriteLine($"Which scenario? {string.Join(", ", scenarios.Keys)}");
    return 2;
}
return run(args[1..]).Finish(args[0]);
