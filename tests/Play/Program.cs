/*
 * Picks the work by the first argument: serving art, playing a list of scenarios through Playlist,
 * or running one scenario in this process. Playlist starts this program with a bare name, which
 * leads to that last case.
 */
using Dova.Engine.Baking;
using Dova.Play;

var scenarios = ScenarioAttribute.FindAll();
var known = scenarios.Values.Select(found => found.Scenario).ToArray();

switch (args)
{
    // A scenario's game has ordered art, as the real one does.
    case [Bakery.Argument, .. var names]:
        Bakery.Serve(names);
        return 0;
    case ["changes"]:
        return Playlist.Play(known.Where(scenario => scenario.When == When.Changed));
    case ["all"]:
        return Playlist.Play(known.Where(scenario => scenario.When != When.Asked));
    // A scenario called "all" or "changes" could not be reached here, as those cases match first.
    case [var name, .. var rest] when scenarios.TryGetValue(name, out var found):
        return found.Run(rest).Finish(name);
    default:
        Console.Error.WriteLine($"Which scenario? \"changes\", \"all\", or one of {string.Join(", ", scenarios.Keys)}");
        return 2;
}
