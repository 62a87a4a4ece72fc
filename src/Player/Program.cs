using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Windowing;

try
{
    using var window = new GameWindow(new WindowSettings());
    using var loudspeakers = SoundDevice.Open();
    Scenes.Register("Boot", () => { });
    App.Start("Boot");
    window.Run();
    return 0;
}
catch (WindowException e)
{
    WindowException.Show("Dova", e.Message);
    return 1;
}
