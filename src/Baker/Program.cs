using System.Reflection;
using Dova.Baker;
using Dova.Engine.Baking;

// usage: Dova.Baker PUBLISHED-FOLDER NUGET-FOLDER WORK-FOLDER. Makes all art and delivers it, and the licences, with a published game.

// Nothing here names a type of the game, so it has to be loaded for its recipes to be found.
Assembly.Load("Dova.Game");

var (published, packages) = (args[0], args[1]);
// The cache may hold pieces that somebody has only tried out: it knows them by their numbers, not by the code that makes them.
BakedArt.Folder = args[2];
if (Directory.Exists(BakedArt.Folder))
    Directory.Delete(BakedArt.Folder, recursive: true);

var art = Array.FindAll(BakedArt.AllRecipes(), recipe => recipe is not ILocalArt);
Bakery.Bake(art);
BakedArt.Deliver(Path.Combine(published, "baked"), art);
Directory.Delete(BakedArt.Folder, recursive: true);
Notices.Write(published, packages);
