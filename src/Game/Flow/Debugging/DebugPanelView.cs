/*
 * Shows the developers' panel according to the state in DebugPanel: a trigger when it is closed, a
 * prompt while an entry code is set, otherwise the window with its pages. Changes don't touch the
 * view at once; they mark it stale, and the next OnUpdate sets the visible parts and rebuilds the
 * open page. Create must be used to make it, as it also hands over the log. Pages are made from
 * DebugPanelParts and thrown away at each rebuild.
 */
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.UI.Style;
using static Dova.Debugging.DebugPanelParts;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Debugging;

/// <summary>The developers' panel: its pages at the left, what the open one holds at the right. The counters above it stay in sight.</summary>
public sealed class DebugPanelView : Component
{
    /// <summary>Above the game's own interface, below the publisher's.</summary>
    const int SortOrder = 9000;
    const float PagesWidth = 400;

    /// <summary>
    /// These are filled in by Build through its out arguments, before OnEnable uses the code field.
    /// </summary>
    public SceneObject trigger = null!, cover = null!, prompt = null!, window = null!;
    public InputField code = null!;
    public RichText verdict = null!, title = null!;
    public ScrollRect pages = null!, sheet = null!;

    [Inject] readonly IResolver resolver = null!;
    RecentLog log = null!;
    /// <summary>
    /// True from the start, so the first update brings the parts into their proper state.
    /// </summary>
    bool isStale = true;

    public static void Create(IResolver resolver, RecentLog log)
    {
        var view = Templates.Make(Build, resolver: resolver).GetComponent<DebugPanelView>()!;
        // Set after the template is made. That is early enough, because the log isn't read before
        // a page is built in OnUpdate.
        view.log = log;
        // The panel must outlast the scene in which it was made.
        Scenes.Persist(view.Owner);
    }

    protected override void OnEnable()
    {
        DebugPanel.Changed += MarkStale;
        code.OnValueChanged.Raised += CheckCode;
    }

    protected override void OnDisable()
    {
        DebugPanel.Changed -= MarkStale;
        code.OnValueChanged.Raised -= CheckCode;
    }

    // Not at once: the change may come from a control that is about to be replaced, or from a scope that is ending.
    protected override void OnUpdate()
    {
        if (!isStale)
            return;
        // Cleared before the work, so that a change raised while the page is being built leads to
        // another pass in the next frame.
        isStale = false;
        var (isShown, isLocked) = (DebugPanel.IsShown, DebugPanel.EntryCode != null);
        trigger.SetActive(!isShown);
        prompt.SetActive(isShown && isLocked);
        // The window depends on the lock alone; when the panel is closed, the cover around it
        // hides it.
        window.SetActive(!isLocked);
        cover.SetActive(isShown);
        // A page is built when it can be seen, so a closed or locked panel makes no controls.
        if (isShown && !isLocked)
            ShowPage();
    }

    static SceneObject Build() => Root("Debug panel", SortOrder).With<DebugPanelView>().Get(out DebugPanelView view)
    [
        Keep(out view.trigger, SquareButton("glyph-settings", ButtonColors.Locked, 64).Named("Debug trigger").At(Anchor.BottomLeft, 4, 4))
            .Does(() => DebugPanel.Show()).With<Button>(button => button.IsNavigable = false),
        Keep(out view.cover, Group("Cover")).With<TouchArea>().With<InputMute>().Hidden()[Prompt(view), Window(view)]
    ];

    static Element Prompt(DebugPanelView view) => Keep(out view.prompt, Column(Gap.Normal, Anchor.Top, new Edges(84, 52)))
        .Named("Prompt").At(Anchor.Center).On(PlateStyle.PopUp)
    [
        Text("Entry code", Letters.Title),
        Field("Four digits", limit: 4, width: 420).Named("Entry code").BeginsWriting().Get(out view.code),
        Text("", Letters.Body.In(Palette.Magenta)).Wants(420, 44).Get(out view.verdict),
        Button("Cancel", ButtonColors.Neutral).Does(DebugPanel.Hide).IsWayOut()
    ];

    static Element Window(DebugPanelView view) => Keep(out view.window, Group("Window")).Fill(new Edges(40, 24, 40, 136))
        .On(PlateStyle.PopUp with { Slant = 0 })
    [
        Scroll(Column()).Named("Pages").Along(Anchor.Left, PagesWidth, Gap.Small).Get(out view.pages),
        Text("", Letters.Title).At(Anchor.TopLeft, PagesWidth + 56, 20).Get(out view.title),
        SquareButton("glyph-close", ButtonColors.Hot, 80).Named("Close panel").At(Anchor.TopRight, 24, 16).Does(DebugPanel.Hide).IsWayOut().IsMain(),
        Scroll(Column()).Named("Sheet").Fill(new Edges(PagesWidth + 48, 16, 16, 112)).Get(out view.sheet)
    ];

    /// <summary>
    /// Stores a part in a field in the middle of an expression, so Build can name its parts without
    /// breaking up the tree.
    /// </summary>
    static Element Keep(out SceneObject part, Element element)
    {
        part = element;
        return element;
    }

    void MarkStale() => isStale = true;

    void CheckCode(string digits)
    {
        // Nothing is judged until the field is full. This also ends the call at once if emptying
        // the field below raises the event again.
        if (digits.Length < code.CharacterLimit)
            return;
        code.Text = "";
        // Written before the comparison, which does no harm when the code is right, since the
        // prompt then disappears.
        verdict.Text = "Wrong code";
        // The code is worked out at each full entry, so one that depends on the hour can change
        // while the prompt is open.
        if (digits != DebugPanel.EntryCode?.Invoke())
            return;
        // A missing code is what counts as unlocked, so the prompt doesn't return unless a new one
        // is set.
        DebugPanel.EntryCode = null;
        MarkStale();
    }

    void ShowPage()
    {
        // A lookup gives an empty group for a key it doesn't have, so a page whose options have
        // gone shows an empty sheet instead of throwing.
        var options = DebugPanel.Options.ToLookup(option => option.Category);
        // The console comes first whatever its name, and the categories follow in sorted order.
        string[] names = [DebugPanel.Console, .. options.Select(category => category.Key).Order()];
        Fill(pages, () => Column(0, Anchor.Top, new Edges(0, Gap.Small))[[.. names.Select(name => PageTab(name, PagesWidth - Gap.Small))]]);
        if (DebugPanel.Page == DebugPanel.Console)
            ShowSheet(DebugPanel.Console, () => LogLines(log));
        else
            ShowSheet(DebugPanel.Page, () => Cells(options[DebugPanel.Page].Select(option => Control(option, ShowChoices))));
    }

    /// <summary>They take the place of the page: a list that drops down couldn't hold all the levels.</summary>
    void ShowChoices(DropdownOption option)
    {
        var list = option.Get();
        // A click first chooses and then marks the view stale, so the next update puts the page
        // back. "Back" has just the second action.
        ShowSheet(option.Name, () => Cells(list.Options
            .Select((text, index) => Choice(text, index == list.SelectionIndex).Does(() => list.Choose(index)))
            .Append(Choice("Back", false))
            .Select(choice => choice.Does(MarkStale))));
    }

    void ShowSheet(string heading, Func<Element> content)
    {
        title.Text = heading;
        Fill(sheet, content);
        // Without this, a sheet still gliding from the last page would carry the new one away from
        // its top.
        sheet.StopMovement();
        sheet.Content!.AnchoredPosition = Vector2.Zero;
    }

    void Fill(ScrollRect list, Func<Element> content)
    {
        // Copied into an array first, as destroying a child may change the collection that is
        // being walked.
        foreach (var old in list.Content!.Owner.Children.ToArray())
            old.Destroy();
        // The content comes as a function so that its elements are made inside Templates.Make,
        // under the list and with the resolver.
        Templates.Make(() => content().Grows(), list.Content.Owner, resolver);
    }
}
