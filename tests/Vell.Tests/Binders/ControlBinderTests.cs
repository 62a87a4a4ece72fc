/*
 * Tests the binders that join texts, buttons, toggles, sliders, dropdowns, input fields, flags and
 * scrolling lists to a view model. The constructor makes a hidden view whose container holds the
 * model, and notes in one list what the model's commands are asked to do. Each test hangs bound
 * elements into the view, calls Open to activate it, then changes the model or works the controls.
 * Checks go both ways: what the controls show, and what has reached the commands.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;

namespace Vell.Tests.Binders;

public sealed class ControlBinderTests
{
    readonly ControlsViewModel model = new();
    readonly Element view;
    readonly ViewModelComponent container;
    readonly List<string> sent = [];

    public ControlBinderTests()
    {
        App.Reset();
        // Hidden, so that a test can finish its elements and set first values before the bindings
        // come to life in Open.
        view = new Element("View").Hidden().With<ViewModelComponent>().Get(out container);
        container.ViewModel = model;
        model.Toggled.ExecuteRequested += value => sent.Add($"{value}");
        model.Slid.ExecuteRequested += value => sent.Add($"{value}");
        model.Chosen.ExecuteRequested += value => sent.Add($"{value}");
        model.Typed.ExecuteRequested += sent.Add;
        model.Clicked.ExecuteRequested += () => sent.Add("click");
    }

    [Fact]
    public void A_text_writes_any_value()
    {
        // Amount is declared as object, so the same variable can carry a number, null or, in the
        // scrolling test, a view model.
        model.Amount.Value = 5;
        IRichText[] texts =
        [
            Add<RichText>(new Element("Text").With<TextBinder>(bound => bound.text.To(container, nameof(model.Amount)))),
            Add<RichText>(new Element("Rich").With<RichTextUIBinder>(binder => binder.text.To(container, nameof(model.Amount)))),
            Add<WorldText>(new Element("World").With<RichTextBinder>(binder => binder.text.To(container, nameof(model.Amount)))),
        ];
        Open();
        Assert.All(texts, text => Assert.Equal("5", text.Text));
        model.Amount.Value = null;
        Assert.All(texts, text => Assert.Equal("", text.Text));
    }

    [Fact]
    public void A_bound_flag_decides_over_the_command_whether_a_button_can_be_used()
    {
        var plain = Add<Button>(new Element("Plain").With<ButtonBinder>(bound => bound.onClick.To(container, nameof(model.Clicked))));
        // Two binders sit on one button: the first binds the command, the second only the flag.
        var flagged = Add<Button>(new Element("Flagged").With<ButtonBinder>(bound => bound.onClick.To(container, nameof(model.Clicked)))
            .With<ButtonBinder>(binder => binder.interactable.To(container, nameof(model.IsOpen))));
        Open();
        Assert.Equal((true, false), (plain.Interactable, flagged.Interactable));
        // Both conditions swap, so the plain button follows the command and the flagged one its
        // flag.
        model.CanClick.Value = false;
        model.IsOpen.Value = true;
        Assert.Equal((false, true), (plain.Interactable, flagged.Interactable));
        // The flag makes the button usable, but the command's own condition still holds the click
        // back.
        flagged.Click();
        Assert.Empty(sent);
        model.CanClick.Value = true;
        flagged.Click();
        Assert.Equal(["click"], sent);
    }

    [Fact]
    public void Controls_show_bound_values_without_sending_them_back_and_send_what_the_player_does()
    {
        model.IsOpen.Value = true;
        model.Volume.Value = 0.25f;
        model.Languages.AddRange(["en", "de"]);
        var toggle = Add<Toggle>(new Element("Toggle").With<ToggleBinder>(binder =>
        {
            binder.isOn.To(container, nameof(model.IsOpen));
            binder.onValueChanged.To(container, nameof(model.Toggled));
        }));
        var slider = Add<Slider>(new Element("Slider").With<SliderBinder>(binder =>
        {
            binder.value.To(container, nameof(model.Volume));
            binder.onValueChanged.To(container, nameof(model.Slid));
        }));
        var dropdown = Add<Dropdown>(new Element("Dropdown").With<RichTextDropdownBinder>(binder =>
        {
            binder.options.To(container, nameof(model.Languages));
            binder.onValueChanged.To(container, nameof(model.Chosen));
        }));
        var field = Add<InputField>(new Element("Field").With<RichTextInputFieldBinder>(binder =>
        {
            binder.text.To(container, nameof(model.Amount));
            binder.onValueChanged.To(container, nameof(model.Typed));
            binder.characterLimit.To(container, nameof(model.Limit));
        }));
        Open();
        Assert.Equal((true, 0.25f, 2), (toggle.IsOn, slider.Value, dropdown.Options.Count));
        // Opening has just written the model's values into the controls; had that counted as
        // input, the commands would have been asked already.
        Assert.Empty(sent);
        model.Limit.Value = 12;
        // A limit of 0 doesn't replace the 12 set before it.
        model.Limit.Value = 0;
        Assert.Equal(12, field.CharacterLimit);

        // Each new value differs from the one shown, so that there is a change to send. The
        // dropdown sends the index 1 and not "de".
        toggle.IsOn = false;
        slider.Value = 0.5f;
        dropdown.Value = 1;
        // Text still being typed isn't sent; only the end of the edit is, although the slot is
        // called onValueChanged. So "ab" arrives and "a" doesn't.
        field.OnValueChanged.Invoke("a");
        field.OnEndEdit.Invoke("ab");
        Assert.Equal(["False", "0.5", "1", "ab"], sent);

        // Closing the view leaves all four controls unusable.
        view.Object.SetActive(false);
        Assert.False(toggle.Interactable || slider.Interactable || dropdown.Interactable || field.Interactable);
    }

    [Fact]
    public void An_element_is_there_while_its_flag_says_so()
    {
        var (there, gone) = (new Element("There"), new Element("Gone"));
        var isOpen = new Model<ControlsViewModel>(container).Get(m => m.IsOpen);
        // Both elements share one binding, one of them inverted, so exactly one is there for
        // either value.
        _ = view[there.When(isOpen), gone.When(isOpen, isInverted: true)];
        Open();
        model.IsOpen.Value = true;
        Assert.Equal((true, false), (there.Object.IsActive, gone.Object.IsActive));
        model.IsOpen.Value = false;
        Assert.Equal((false, true), (there.Object.IsActive, gone.Object.IsActive));
    }

    [Fact]
    public void A_list_scrolls_to_the_row_of_the_focused_view_model_and_back_without_one()
    {
        var column = Elements.Column();
        var rows = Enumerable.Range(0, 10).Select(_ => new RiderViewModel()).ToArray();
        foreach (var row in rows)
        {
            _ = column[new Element("Row").Wants(100, 50).With<ViewModelComponent>().Get(out ViewModelComponent holder)];
            holder.ViewModel = row;
        }
        _ = view.Size(100, 200)[Elements.Scroll(column).With<ScrollRectBinder>(binder =>
        {
            binder.focusItem.To(container, nameof(model.Amount));
            binder.focusMargin = new(0, 10);
        })];
        model.Amount.Value = rows[0];
        Open();
        model.Amount.Value = rows[6];
        // Row 6 ends at 7 * 50 = 350. With the margin of 10 that must meet the lower edge of a
        // view 200 high, so the column moves by 160, well within the 300 that ten rows allow.
        Assert.Equal(7 * 50 + 10 - 200, column.Rectangle.AnchoredPosition.Y, 0.01f);
        // This view model belongs to no row, which sends the list back to its top.
        model.Amount.Value = new RiderViewModel();
        Assert.Equal(0, column.Rectangle.AnchoredPosition.Y);
    }

    /// <summary>
    /// The control itself isn't added by the callers: the binder brings it along, and it is looked
    /// up on the element's own object.
    /// </summary>
    T Add<T>(Element element) where T : Component
    {
        _ = view[element];
        return element.Object.GetComponent<T>()!;
    }

    void Open() => view.Object.SetActive(true);

    sealed class ControlsViewModel : ViewModel
    {
        /// <summary>
        /// Built in the constructor because it needs CanClick; property initializers have run by
        /// then, so CanClick exists.
        /// </summary>
        public ControlsViewModel() => Clicked = new ObservableCommand(CanClick, null);

        public ObservableVariable<object?> Amount { get; } = new();
        public ObservableVariable<bool> IsOpen { get; } = new(false);
        public ObservableVariable<float> Volume { get; } = new();
        public ObservableVariable<int> Limit { get; } = new();
        public ObservableCollection<string> Languages { get; } = [];
        public ObservableVariable<bool> CanClick { get; } = new(true);
        public ObservableCommand Clicked { get; }
        public ObservableCommand<bool> Toggled { get; } = new();
        public ObservableCommand<float> Slid { get; } = new();
        public ObservableCommand<int> Chosen { get; } = new();
        public ObservableCommand<string> Typed { get; } = new();
    }
}
