using Dova.Play;

var scenarios = ScenarioAttribute.FindAll();

if (args.Length == 0 || !scenarios.TryGetValue(args[0], out var run))
{
    Console.Error.WriteLine($"Which scenario? {string.Join(", ", scenarios.Keys)}");
    return 2;
}
return run(args[1..]).Finish(args[0]);
