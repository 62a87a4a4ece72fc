/*
 * Serves the bakery when its argument comes first, otherwise runs the game unless another copy
 * holds the place. The exit code is 0 once the window's loop has ended, and 1 for a second copy or
 * for an exception on the way.
 */
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Baking;
using Dova.Engine.Canvas2D;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Windowing;
using Dova.EntryPoint;

if (args is [Bakery.Argument, .. var names])
{
    Bakery.Serve(names);
    return 0;
}
using var copy = new OnlyCopy();
if (copy.IsSecond)
{
    LastWords.OfSecondCopy(copy);
    return 1;
}
CodeMemory.Begin();
Bakery.Program = Bakery.RunningProgram();

try
{
    BootScene.Prepare();
    using var window = new GameWindow(new WindowSettings());
    if (window.IsOffscreen)
        Log.Warning("There is no display: the game draws into memory, where nobody sees it. Ctrl+C ends it.");
    window.SetIcon(Sprite.Load("ui/icons/dova"));
    using var world = new WorldRenderer(window);
    using var layer = new InterfaceLayer(window);
    using var input = new WindowInput(window);
    using var loudspeakers = new SoundDevice(window);
    using var signals = new QuitSignals();
    SystemLanguages.AskSystem();
    BootScene.Start();
    window.Run();
    return 0;
}
catch (Exception e)
{
    // Whatever it is, the player must not be left with a window that has vanished.
    if (e is not WindowException)
        Log.Exception(e);
    // The usings of the try block are disposed by now, the window last of them; only copy is still
    // held.
    LastWords.Of(e);
    return 1;
}
