using System.Reflection;
using Dova.Engine.Baking;

// usage: Dova.Baker [folder]. Makes all art that the cache lacks, and delivers it into the folder.

// Nothing here names a type of the game, so it has to be loaded for its recipes to be found.
Assembly.Load("Dova.Game");

Bakery.Bake(BakedArt.AllRecipes());
if (args is [var folder])
    BakedArt.Deliver(folder);
