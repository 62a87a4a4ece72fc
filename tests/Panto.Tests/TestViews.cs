/*
 * Gives the frame's tests small windows and a panel to open, and a Stage that records what happens
 * to them. Stage resets the app, builds a UIFrame and turns its events, and those of each added
 * view, into short texts in one log. Tests add views, send requests to UI, drive time with Run and
 * compare the text from Read.
 */
using Dova.Engine;
using Vell;

namespace Panto.Tests;

sealed class Model : ViewModel
{
    public ObservableVariable<bool> IsOpen { get; } = new(false);
}

sealed class Home : Window<Model>;

sealed class Garage : Window<Model>;

sealed class Shop : Window<Model>;

sealed class Question : Window<Model>;

sealed class Notice : Window<Model>;

sealed class Bar : Panel<Model>;

/// <summary>A frame with a few views, and a log of all that the game hears of them.</summary>
sealed class Stage
{
    public const double Frame = 1 / 60.0;

    readonly List<string> log = [];

    public Stage()
    {
        App.Reset();
        Log.ConsoleLevel = (LogLevel)3;
        Log.Written += entry => Messages.Add(entry.Text);
        UI = UIFrameUtility.CreateDefaultUIFrame();
        // A switch reads "Home>Garage", or "Garage>Home back" on a return; "none" stands for no
        // window.
        UI.CurrentWindowChanged += (last, next, back) => log.Add($"{Name(last)}>{Name(next)}{(back ? " back" : "")}");
        UI.HistoryEntryDiscarded += entry => log.Add($"{Name(entry.View)} discarded");
        UI.IsInteractableChanged += open => IsOpen = open;
    }

    public UIFrame UI { get; }

    /// <summary>
    /// Follows the frame's event, so it keeps its starting value until the first change.
    /// </summary>
    public bool IsOpen { get; private set; } = true;

    public List<string> Messages { get; } = [];

    public string CurrentPath => string.Join(",", UI.CurrentWindowPath.Select(Name));

    /// <summary>A registered view; with a fade when it lasts.</summary>
    public T Add<T>(float fadeSeconds = 0, Action<T>? configure = null) where T : Component, IView, new()
    {
        // The object carries the name of the view's type, which lets a test recognise it among its
        // siblings.
        var owner = new SceneObject(typeof(T).Name);
        var view = owner.AddComponent(configure);
        if (fadeSeconds > 0 && view is Widget widget)
        {
            widget.ShowTransition = Fade(FadeCanvasGroupTransition.FadeType.In);
            widget.HideTransition = Fade(FadeCanvasGroupTransition.FadeType.Out);
        }
        UI.RegisterView(view);
        view.Shown += _ => log.Add($"{Name(view)} shown");
        view.Hidden += _ => log.Add($"{Name(view)} hidden");
        return view;

        FadeCanvasGroupTransition Fade(FadeCanvasGroupTransition.FadeType type) =>
            owner.AddComponent<FadeCanvasGroupTransition>(fade => (fade.fadeType, fade.duration) = (type, fadeSeconds));
    }

    /// <summary>What has happened since the last call.</summary>
    public string Read()
    {
        // Reading empties the log, so a later call does not repeat these events.
        var text = string.Join(" | ", log);
        log.Clear();
        return text;
    }

    /// <summary>
    /// Rounds up to whole frames, so a run is not cut short: 0.01 seconds still runs one frame of
    /// 1/60.
    /// </summary>
    public void Run(double seconds) => FrameLoop.RunFrames((int)Math.Ceiling(seconds / Frame), Frame);

    static string Name(IView? view) => view?.GetType().Name ?? "none";
}
