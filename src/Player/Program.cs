using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Windowing;
using Dova.EntryPoint;

try
{
    using var window = new GameWindow(new WindowSettings());
    if (window.IsOffscreen)
        Log.Warning("There is no display: the game draws into memory, where nobody sees it. Ctrl+C ends it.");
    using var world = new WorldRenderer(window);
    using var layer = new InterfaceLayer(window);
    using var input = new WindowInput(window);
    using var loudspeakers = SoundDevice.Open();
    using var signals = new QuitSignals();
    SystemLanguages.AskSystem();
    BootScene.Start();
    window.Run();
    return 0;
}
catch (WindowException e)
{
    WindowException.Show("Dova", e.Message);
    return 1;
}
