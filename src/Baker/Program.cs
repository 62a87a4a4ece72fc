using System.Reflection;
using Dova.Baker;
using Dova.Engine.Baking;

// usage: Dova.Baker [published folder, NuGet's folder]. Makes all art that the cache lacks; delivers it, and the licences, with a published game.

// Nothing here names a type of the game, so it has to be loaded for its recipes to be found.
Assembly.Load("Dova.Game");

var art = Array.FindAll(BakedArt.AllRecipes(), recipe => recipe is not ILocalArt);
Bakery.Bake(art);
if (args is [var published, var packages])
{
    BakedArt.Deliver(Path.Combine(published, "baked"), art);
    Notices.Write(published, packages);
}
