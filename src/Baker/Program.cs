using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using Dova.Engine.Baking;

// usage: Dova.Baker [folder], by default the cache that development builds read
if (args.Length > 0)
    BakedArt.Folder = Path.GetFullPath(args[0]);

// Nothing here names a type of the game, so it has to be loaded for its recipes to be found.
Assembly.Load("Dova.Game");

var clock = Stopwatch.StartNew();
var made = 0;
Parallel.ForEach(Partitioner.Create(BakedArt.AllRecipes(), loadBalance: true), recipe =>
{
    var start = clock.Elapsed;
    if (!BakedArt.Bake(recipe))
        return;
    Interlocked.Increment(ref made);
    Console.WriteLine($"  {recipe.Name} in {(clock.Elapsed - start).TotalSeconds:0.0} s");
});
if (made > 0)
    Console.WriteLine($"Baked {made} pieces of art in {clock.Elapsed.TotalSeconds:0.0} s");
