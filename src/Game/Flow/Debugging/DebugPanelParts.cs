/*
 * Builds the pieces from which DebugPanelView puts its pages together: tabs, grids of cells, log
 * lines, and a control for each kind of option. Control picks the piece by the option's type.
 * Pieces that show a value of the game go through Follows, which hangs a LiveValue on the element;
 * this reads the option again in each late update. What the user does goes straight back to the
 * option.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Style;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Debugging;

/// <summary>What the pages of the developers' panel are made of.</summary>
static class DebugPanelParts
{
    const float CellWidth = 672, CellHeight = 92, ControlHeight = 68;

    static readonly PlateStyle Cell = new(new Tone(Palette.Navy, Palette.Well)) { Slant = 0, Depth = Depth.Flat, Light = 0 };

    /// <summary>
    /// Adds an action and leaves earlier ones in place: the view puts a second one on a choice that
    /// already has its own.
    /// </summary>
    public static Element Does(this Element button, Action action) => button.With<Button>(control => control.OnClick.Add(control, _ => action()));

    /// <summary>
    /// Whether the tab is selected is settled when it is built, so the tabs must be built again
    /// after a change of page.
    /// </summary>
    public static Element PageTab(string name, float width) => new Element(name).Wants(width, ControlHeight)
        .With<TabFace>(face => (face.HasDivider, face.IsSelected) = (false, name == DebugPanel.Page))
        .Sounds("tab").Does(() => DebugPanel.Show(name))
        [Label(name, name == DebugPanel.Page ? Palette.InkOnBright : Palette.QuietText).Fill(new Edges(28, 0))];

    public static Element Cells(IEnumerable<Element> cells) => Grid(CellWidth, CellHeight, Gap.Small, columns: 2)[[.. cells]];

    public static Element Choice(string text, bool isChosen)
    {
        var colors = isChosen ? ButtonColors.Primary : ButtonColors.Neutral;
        return Button(colors, CellWidth, CellHeight).Named(text)[Label(text, colors.Ink)];
    }

    /// <summary>
    /// A new kind of option needs a case here, or the page that holds it throws. The choices of a
    /// dropdown are left to the caller, because they replace the sheet, which this class doesn't
    /// know.
    /// </summary>
    public static Element Control(DebugOption option, Action<DropdownOption> showChoices) => option switch
    {
        ButtonOption button => Choice(option.Name, false).Does(button.Press),
        ToggleOption toggle => Line(option)[Toggle(toggle).Named(option.Name)],
        NumberOption number => Line(option)[Stepper(number, -1), Number(number).Named(option.Name), Stepper(number, 1)],
        TextOption text => Line(option)[Label("", Palette.Yellow).Follows((RichText label) => label.Text = text.Get())],
        DropdownOption list => Line(option)[Dropdown(list).Named(option.Name).Does(() => showChoices(list))],
        _ => throw new ArgumentException($"The panel can't show a {option.GetType().Name}."),
    };

    /// <summary>
    /// Takes the lines there are at this moment; later ones appear when the page is built again.
    /// </summary>
    public static Element LogLines(RecentLog log) => Column(Gap.Tight, Anchor.TopLeft).With<Column>(column => column.ExpandsWidth = true)
    [[.. log.Lines.Select(line => Paragraph("", style: Letters.Reading with { Size = 26, Color = ColorOf(line.Level) }).Literal()
        .With<RichText>(label => label.Text = line.Text))]];

    static Color ColorOf(LogLevel level) => level == LogLevel.Error ? Palette.Magenta : level == LogLevel.Warning ? Palette.Yellow : Palette.Text;

    /// <summary>The text is taken as it stands, whatever it looks like.</summary>
    static Element Label(string text, Color color) => Text("", Letters.Body.In(color), Anchor.Left).Literal().Unfitted()
        .With<RichText>(label => (label.Text, label.SmallestSize) = (text, 20));

    /// <summary>
    /// The name takes all the width that is left over, which pushes the control to the right edge.
    /// </summary>
    static Element Line(DebugOption option) => Row(Gap.Tight, Anchor.Left, new Edges(20, 0)).Unfitted().On(Cell)
        [Label(option.Name, Palette.Text).Wants(0, ControlHeight, flexibleWidth: 1)];

    /// <summary>
    /// The value is copied into the switch without notice, or each copy would come back through
    /// OnValueChanged and set the option again.
    /// </summary>
    static Element Toggle(ToggleOption option) => Switch(option.Get())
        .With<Toggle>(toggle => toggle.OnValueChanged.Add(toggle, (_, isOn) => option.Set(isOn)))
        .Follows((Toggle toggle) => toggle.SetWithoutNotify(option.Get()));

    /// <summary>
    /// The format writes the sign out, so the two buttons of an option get different names, ending
    /// in "+1" and "-1".
    /// </summary>
    static Element Stepper(NumberOption option, int steps) => SquareButton(steps < 0 ? "glyph-previous" : "glyph-next", size: ControlHeight)
        .Named($"{option.Name} {steps:+0;-0}").Does(() => option.Step(steps));

    /// <summary>The value stands where the field's hint would, so what is typed replaces it.</summary>
    static Element Number(NumberOption option) => Field("", limit: 12).Wants(220, ControlHeight)
        .With<InputField>(field => field.OnEndEdit.Add(field, (written, text) =>
        {
            // The typed text has arrived as an argument, so emptying the field loses nothing and
            // lets the hint show the value again.
            written.Text = "";
            option.Enter(text);
        }))
        .Follows((InputField field) =>
        {
            // The hint is greyed during editing, to tell the present value from what is being
            // typed.
            var hint = (RichText)field.Placeholder!;
            (hint.Text, hint.Color) = ($"{option.Get()}", field.IsEditing ? Palette.DisabledText : Palette.Yellow);
        });

    /// <summary>
    /// A dash stands for a list in which nothing is chosen.
    /// </summary>
    static Element Dropdown(DropdownOption option) => Button(ButtonColors.Neutral, 280, ControlHeight)
        [Label("", Palette.Text).Follows((RichText label) => label.Text = option.Get().Chosen ?? "-")];

    /// <summary>
    /// T must sit on the same element as the LiveValue, since it is looked up on its owner.
    /// </summary>
    static Element Follows<T>(this Element element, Action<T> show) where T : Component =>
        element.With<LiveValue>(live => live.Show = owner => show(owner.GetComponent<T>()!));

    /// <summary>The game changes its values behind the panel's back, so they are read in every frame in which they are seen.</summary>
    sealed class LiveValue : Component
    {
        /// <summary>
        /// Has to be set before the first late update, which Follows does while the element is
        /// built.
        /// </summary>
        public Action<SceneObject> Show = null!;

        protected override void OnLateUpdate() => Show(Owner);
    }
}
