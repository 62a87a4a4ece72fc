using Dova.Engine;
using Dova.Engine.Tasks;
using Dova.UI;
using Panto;
using Stowa;

namespace Dova.EntryPoint;

/// <summary>What the player sees in place of a game that could not start. It needs none of the game's services.</summary>
public static class FailedStartScene
{
    const string Name = "Failed start";

    /// <summary>Ends whatever has started, says why, and lets the player try again or leave.</summary>
    public static void Show(Exception fault)
    {
        Log.Exception(fault);
        // The game can do without most files, but not without each: then what has failed is far from the file that is broken.
        var file = (fault.GetBaseException() as ContentException)?.Message ?? Assets.Faults.FirstOrDefault();
        ShowAsync(file != null ? LastWords.Say("failed.file", file)
            : LastWords.Say(fault is SaveUnavailableException ? "failed.save" : "failed.other", fault.Message)).Forget();
    }

    static async Task ShowAsync(string reason)
    {
        await UnloadAll();
        Scenes.Register(Name, () => { });
        Scenes.Load(Name);
        var frame = UIFrameUtility.CreateDefaultUIFrame();
        var panel = Templates.Instantiate(Assets.Require<StartFailedPanel>(ViewTemplateAttribute.PathOf(typeof(StartFailedPanel))), frame.MainCanvas!.Owner);
        panel.reason.Text = reason;
        panel.retry.OnClick.Raised += () => RetryAsync().Forget();
        panel.quit.OnClick.Raised += () => App.Quit();
        frame.RegisterView(panel);
        await frame.ShowPanel<StartFailedPanel>().ExecuteAsync();
    }

    static async Task RetryAsync()
    {
        await UnloadAll();
        Assets.Forget(); // the files may have been mended meanwhile
        try
        {
            Scenes.Load(BootScene.Name);
        }
        catch (Exception e)
        {
            Show(e);
        }
    }

    static async Task UnloadAll()
    {
        while (Scenes.All.Count > 0)
            await Scenes.UnloadAsync(Scenes.All[^1]);
    }
}
