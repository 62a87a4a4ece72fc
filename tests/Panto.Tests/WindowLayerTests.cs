/*
 * Tests the history, the queue and the pop-ups of the window layer. The constructor registers five
 * windows that differ in how they behave when covered. Send turns a short word into a request to
 * the frame, and the large theory plays a row of such words and compares the Stage's log and the
 * path of open windows. The other tests use Send to reach a situation, then check payloads, view
 * models, saved state or refused requests.
 */
using Dova.Engine;
using Dova.Engine.Interface;

namespace Panto.Tests;

public class WindowLayerTests
{
    readonly Stage stage = new();

    public WindowLayerTests()
    {
        // Shop stays on screen when another window covers it, Question and Notice are pop-ups, and
        // Notice ignores a touch on the shadow. The expected events depend on these settings, so a
        // change here alters them.
        stage.Add<Home>();
        stage.Add<Garage>();
        stage.Add<Shop>(configure: shop => shop.HideOnForegroundLost = false);
        stage.Add<Question>(configure: question => question.IsPopup = true);
        stage.Add<Notice>(configure: notice => (notice.IsPopup, notice.CloseOnShadowClick) = (true, false));
    }

    /// <summary>
    /// Inactive objects are included because the shadow is switched off while no pop-up is in
    /// front.
    /// </summary>
    static SceneObject Shadow => Scenes.FindComponent<PopupShadow>(includeInactive: true)!.Owner;

    /// <summary>"+A" lets A wait, "A:B" gives it B to go back to, "A=B" lets it count as B, "close:B" goes back to B.</summary>
    [Theory]
    [InlineData("Home Garage", "none>Home | Home shown | Home hidden | Home>Garage | Garage shown", "Home,Garage")]
    [InlineData("Shop Garage", "none>Shop | Shop shown | Shop>Garage | Garage shown", "Shop,Garage")]
    [InlineData("Home Question", "none>Home | Home shown | Home>Question | Question shown", "Home,Question")]
    [InlineData("Home Question Garage",
        "none>Home | Home shown | Home>Question | Question shown | Question hidden | Question>Garage | Garage shown", "Home,Question,Garage")]
    [InlineData("Home Question Garage close",
        "none>Home | Home shown | Home>Question | Question shown | Question hidden | Question>Garage | Garage shown | "
        + "Garage hidden | Garage>Question back | Question shown", "Home,Question")]
    [InlineData("Home close", "none>Home | Home shown | Home hidden | Home>none back", "")]
    [InlineData("Home +Garage close",
        "none>Home | Home shown | Home hidden | Home>Garage back | Garage shown", "Garage")]
    [InlineData("Home +Garage all +Shop", "none>Home | Home shown | Home>none back | Home hidden", "")]
    [InlineData("Home Garage Shop Question close:Home",
        "none>Home | Home shown | Home hidden | Home>Garage | Garage shown | Garage hidden | Garage>Shop | Shop shown | "
        + "Shop>Question | Question shown | Shop hidden | Shop discarded | Garage discarded | Question hidden | Question>Home back | Home shown", "Home")]
    [InlineData("Home Question close:Shop",
        "none>Home | Home shown | Home>Question | Question shown | Question hidden | Question>Home back", "Home")]
    [InlineData("Home Home close",
        "none>Home | Home shown | Home>Home | Home hidden | Home>Home back | Home shown", "Home")]
    [InlineData("Home Question +Garage close",
        "none>Home | Home shown | Home>Question | Question shown | Question hidden | Question>Garage back | Garage shown", "Home,Garage")]
    [InlineData("Home +Garage all +Shop Home close close",
        "none>Home | Home shown | Home>none back | Home hidden | none>Home | Home shown | Home hidden | Home>Garage back | Garage shown | "
        + "Garage hidden | Garage>Shop back | Shop shown", "Shop")]
    [InlineData("Home=Shop Garage Question close:Shop",
        "none>Home | Home shown | Home hidden | Home>Garage | Garage shown | Garage>Question | Question shown | "
        + "Garage hidden | Garage discarded | Question hidden | Question>Home back | Home shown", "Home")]
    [InlineData("Home Garage Shop:Home close",
        "none>Home | Home shown | Home hidden | Home>Garage | Garage shown | Garage hidden | Garage>Shop | Shop shown | "
        + "Garage discarded | Shop hidden | Shop>Home back | Home shown", "Home")]
    [InlineData("Home Question touch", "none>Home | Home shown | Home>Question | Question shown | Question hidden | Question>Home back", "Home")]
    [InlineData("Home Notice touch", "none>Home | Home shown | Home>Notice | Notice shown", "Home,Notice")]
    [InlineData("Home touch", "none>Home | Home shown", "Home")]
    [InlineData("Home Question all", "none>Home | Home shown | Home>Question | Question shown | Question>none back | Home hidden | Question hidden", "")]
    public void Windows_come_and_go(string requests, string events, string path)
    {
        foreach (var request in requests.Split(' '))
        {
            Send(request);
            stage.Run(0.5);
            // Checked after each request, not just at the end: the shadow is on exactly while the
            // current window is a pop-up.
            Assert.Equal(stage.UI.CurrentWindow is { IsPopup: true }, Shadow.ActiveSelf);
        }
        // In "Home Question Garage close", Home is not hidden, because a pop-up leaves what is
        // below it on screen. Garage then hides Question, and closing Garage shows Question again;
        // Home has no second "shown" as it did not leave.
        Assert.Equal(events, stage.Read());
        // The path runs from the oldest open window to the current one and leaves out those that
        // wait. In "Home +Garage all +Shop Home close close", Garage outlasts "all", opens when
        // Home closes, and Shop follows it, so the path ends as "Shop".
        Assert.Equal(path, stage.CurrentPath);
    }

    [Fact]
    public void The_shadow_lies_behind_the_foremost_pop_up()
    {
        Send("Home");
        Send("Question");
        Send("Notice");
        // Siblings are listed from back to front, so the shadow covers Question but not Notice.
        Assert.Equal(["Question", "Background Widget", "Notice"], Depth());
        Send("close");
        // The closed pop-up is inactive and drops out, and the shadow has moved behind Question.
        Assert.Equal(["Background Widget", "Question"], Depth());

        static string[] Depth() => [.. Shadow.Parent!.Children.Where(child => child.ActiveSelf).Select(child => child.Name)];
    }

    [Fact]
    public void A_window_has_its_payload_and_view_model_before_anybody_hears_of_it_and_is_switched_on_last()
    {
        Send("Home");
        var home = (Home)stage.UI.CurrentWindow!;
        // The window is looked up before it opens, as the handlers must be attached ahead of the
        // request.
        stage.UI.TryFindRegisteredView<Garage>(out var garage);
        List<string> order = [];
        // Reads the payload inside the handler, which proves that it was there before the view
        // model was announced.
        garage!.ViewModelChanged += (_, _, _) => order.Add($"view model, payload {garage.GetFromPayload<int>("bike", out _)}");
        stage.UI.CurrentWindowChanged += (_, _, _) => order.Add("changed");
        home.FocusLost += _ => order.Add("focus lost");
        garage.FocusGained += _ => order.Add("focus gained");
        garage.Showing += _ => order.Add($"showing, visible {garage.IsVisible}, active {garage.Owner.ActiveSelf}");
        garage.Shown += _ => order.Add($"shown, visible {garage.IsVisible}, active {garage.Owner.ActiveSelf}");

        stage.UI.ShowWindow<Garage>().AddPayload("bike", 1).Execute();

        // No frame runs after Execute, so the whole chain belongs to that one call. The object is
        // still inactive at "showing" and active by "shown".
        Assert.Equal(["view model, payload True", "changed", "focus lost", "focus gained", "showing, visible False, active False",
            "shown, visible True, active True"], order);
    }

    [Fact]
    public void A_closing_window_hands_its_results_to_the_next()
    {
        stage.UI.ShowWindow<Home>().AddPayload("bike", "old").Execute();
        stage.UI.ShowWindow<Garage>().Execute();
        // Home already holds "old" under this key; the value handed over by the closing window
        // must replace it.
        stage.UI.HideWindow<Garage>().AddPayload("bike", "new").Execute();
        var home = (Home)stage.UI.CurrentWindow!;
        var entry = new PayloadEntry<string>("bike", home);
        // Consume returns the value and removes it, which is why Exists is false afterwards.
        Assert.Equal("new", entry.Consume(""));
        Assert.False(entry.Exists);
        // The key exists but holds an int, so reading it as a string throws instead of reporting
        // that nothing was found.
        Assert.Throws<InvalidCastException>(() =>
        {
            stage.UI.ShowWindow<Garage>().AddPayload("bike", 5).Execute();
            ((Garage)stage.UI.CurrentWindow!).GetFromPayload<string>("bike", out _);
        });
    }

    [Fact]
    public void A_window_returned_to_shows_the_view_model_it_had()
    {
        Send("Home");
        var model = ((Home)stage.UI.CurrentWindow!).ViewModel;
        Assert.True(model!.IsEnabled);
        Send("Garage");
        // A covered window's view model is switched off but kept, and the same instance is
        // switched on again on return.
        Assert.False(model.IsEnabled);
        Send("close");
        Assert.Same(model, ((Home)stage.UI.CurrentWindow!).ViewModel);
        Assert.True(model.IsEnabled);
    }

    [Fact]
    public void A_restored_state_opens_what_was_open()
    {
        Send("Shop");
        Send("Question");
        // Garage waits behind the open Question and is not part of the path, so the saved state
        // has to carry the queue as well.
        Send("+Garage");
        var state = stage.UI.GetCurrentState();
        Send("all");
        stage.UI.SetState(state);
        Assert.Equal("Shop,Question", stage.CurrentPath);
        Assert.True(stage.UI.CurrentWindow!.IsVisible);
        Send("close");
        // The waiting Garage comes before the way back to Shop, which shows that the queue was
        // restored.
        Assert.IsType<Garage>(stage.UI.CurrentWindow);
    }

    [Fact]
    public void Requests_that_nobody_can_serve_are_logged_and_change_nothing()
    {
        Send("Home");
        // Garage is registered but not open, Unknown was not registered, and string is no view.
        // That makes three messages, and the last request returns null, so there is nothing to
        // execute.
        stage.UI.HideWindow<Garage>().Execute();
        stage.UI.ShowWindow<Unknown>().Execute();
        Assert.Null(stage.UI.ShowWindow(typeof(string)));
        Assert.Equal(3, stage.Messages.Count);
        Assert.Equal("Home", stage.CurrentPath);
    }

    void Send(string request)
    {
        // A frame makes this the main thread: else the test runner would wait for fades that nobody drives on.
        stage.Run(Stage.Frame);
        var ui = stage.UI;
        // "Home=Shop" gives name Home and goal Shop; without a separator the whole request is the
        // name and goal is null.
        var (name, goal) = request.Split(':', '=') is [var first, var second] ? (first, second) : (request, null);
        switch (name)
        {
            case "close":
                var close = ui.CloseCurrentWindow();
                (goal == null ? close : close.WithDestination(TypeOf(goal))).Execute();
                break;
            case "touch":
                // Calls the handler directly, so it also works on a switched-off shadow, where
                // "Home touch" must change nothing. The event data is null.
                Shadow.GetComponent<IPointerClick>()!.OnPointerClick(null!);
                break;
            case "all":
                ui.HideAll();
                break;
            // Matches a leading plus and takes the rest, so "+Garage" enqueues Garage instead of
            // opening it at once.
            case ['+', .. var waiting]:
                ui.ShowWindow(TypeOf(waiting))!.Enqueue();
                break;
            default:
                var show = ui.ShowWindow(TypeOf(name))!;
                (goal == null ? show : request.Contains('=') ? show.WithStubViewType(TypeOf(goal)) : show.WithBackDestination(TypeOf(goal))).Execute();
                break;
        }

        // Finds types directly in this namespace by their exact name; a misspelt one gives null,
        // which the "!" merely hides from the compiler.
        static Type TypeOf(string name) => typeof(Home).Assembly.GetType($"Panto.Tests.{name}")!;
    }

    /// <summary>
    /// Left out of the constructor on purpose of the test above, which needs a window type that the
    /// frame does not know.
    /// </summary>
    sealed class Unknown : Window<Model>;
}
