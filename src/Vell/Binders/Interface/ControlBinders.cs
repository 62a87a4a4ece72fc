using Dova.Engine;
using Dova.Engine.Interface;

namespace Vell;

// A control can be used while its command can be executed.

/// <summary>Executes a command with each click. A bound flag decides in the command's place whether the button can be used.</summary>
[Companion(typeof(Button))]
public class ButtonBinder : ComponentBinder
{
    /// <summary>The command; the button can be used while it can be executed.</summary>
    public BindingInfo onClick = BindingInfo.Command();

    /// <summary>Decides in the command's place, while it has a value.</summary>
    public BindingInfo interactable = BindingInfo.Variable<bool>();
    Button button = null!;
    VariableBinding<bool> interactableBinding = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        button = GetComponent<Button>()!;
        RegisterCommand(onClick).AddExecuteTrigger(button.OnClick).OnCanExecuteChanged(OnCommandCanExecuteChanged);
        interactableBinding = RegisterVariable<bool>(interactable).OnChanged(value => button.Interactable = value).GetBinding();
    }

    protected virtual void OnCommandCanExecuteChanged(bool newValue) => button.Interactable = interactableBinding.GetValueOrDefault(newValue);
}

/// <summary>Shows a flag and executes a command with each switch.</summary>
[Companion(typeof(Toggle))]
public sealed class ToggleBinder : ComponentBinder
{
    public BindingInfo isOn = BindingInfo.Variable<bool>();

    /// <summary>Executed with the new value; the control can be used while it can be.</summary>
    public BindingInfo onValueChanged = BindingInfo.Command<bool>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var toggle = GetComponent<Toggle>()!;
        RegisterVariable<bool>(isOn).OnChanged(value => toggle.IsOn = value);
        RegisterCommand<bool>(onValueChanged).AddExecuteTrigger(toggle.OnValueChanged)
            .OnCanExecuteChanged(value => toggle.Interactable = value);
    }
}

/// <summary>Shows a number and executes a command as it is slid.</summary>
[Companion(typeof(Slider))]
public sealed class SliderBinder : ComponentBinder
{
    public BindingInfo minValue = BindingInfo.Variable<float>();
    public BindingInfo maxValue = BindingInfo.Variable<float>();
    public BindingInfo value = BindingInfo.Variable<float>();

    /// <summary>Executed with the new value; the control can be used while it can be.</summary>
    public BindingInfo onValueChanged = BindingInfo.Command<float>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var slider = GetComponent<Slider>()!;
        RegisterVariable<float>(minValue).OnChanged(newValue => slider.MinValue = newValue);
        RegisterVariable<float>(maxValue).OnChanged(newValue => slider.MaxValue = newValue);
        RegisterVariable<float>(value).OnChanged(newValue => slider.Value = newValue);
        RegisterCommand<float>(onValueChanged).AddExecuteTrigger(slider.OnValueChanged)
            .OnCanExecuteChanged(newValue => slider.Interactable = newValue);
    }
}

/// <summary>Sets how a slider works.</summary>
[Companion(typeof(Slider))]
public sealed class SliderExtraBinder : ComponentBinder
{
    public BindingInfo direction = BindingInfo.Variable<SlideDirection>();
    public BindingInfo wholeNumbers = BindingInfo.Variable<bool>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var slider = GetComponent<Slider>()!;
        RegisterVariable<SlideDirection>(direction).OnChanged(value => slider.Direction = value);
        RegisterVariable<bool>(wholeNumbers).OnChanged(value => slider.WholeNumbers = value);
    }
}

/// <summary>Shows a position and executes a command with each change, also with the bound one.</summary>
[Companion(typeof(Scrollbar))]
public sealed class ScrollbarBinder : ComponentBinder
{
    /// <summary>Executed with the new value; the control can be used while it can be.</summary>
    public BindingInfo onValueChanged = BindingInfo.Command<float>();
    public BindingInfo direction = BindingInfo.Variable<SlideDirection>();
    public BindingInfo value = BindingInfo.Variable<float>();
    public BindingInfo size = BindingInfo.Variable<float>();
    public BindingInfo numberOfSteps = BindingInfo.Variable<int>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var scrollbar = GetComponent<Scrollbar>()!;
        RegisterCommand<float>(onValueChanged).AddExecuteTrigger(scrollbar.OnValueChanged)
            .OnCanExecuteChanged(newValue => scrollbar.Interactable = newValue);
        RegisterVariable<SlideDirection>(direction).OnChanged(newValue => scrollbar.Direction = newValue);
        RegisterVariable<float>(value).OnChanged(newValue => scrollbar.Value = newValue);
        RegisterVariable<float>(size).OnChanged(newValue => scrollbar.Size = newValue);
        RegisterVariable<int>(numberOfSteps).OnChanged(newValue => scrollbar.NumberOfSteps = newValue);
    }
}

/// <summary>Executes a command with the place of each choice.</summary>
[Companion(typeof(Dropdown))]
public class DropdownBinder : ComponentBinder
{
    /// <summary>Executed with the new value; the control can be used while it can be.</summary>
    public BindingInfo onValueChanged = BindingInfo.Command<int>();

    private protected Dropdown Dropdown { get; private set; } = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        Dropdown = GetComponent<Dropdown>()!;
        RegisterChoices();
        RegisterCommand<int>(onValueChanged).AddExecuteTrigger(Dropdown.OnValueChanged).OnCanExecuteChanged(OnCommandCanExecuteChanged);
    }

    protected virtual void OnCommandCanExecuteChanged(bool newValue) => Dropdown.Interactable = newValue;

    /// <summary>These are bound before the command, so that it doesn't hear of them.</summary>
    private protected virtual void RegisterChoices() { }
}

/// <summary>Also binds what there is to choose from. Bound options replace the authored ones with their first change.</summary>
[Companion(typeof(Dropdown))]
public sealed class RichTextDropdownBinder : DropdownBinder
{
    /// <summary>The texts to choose from.</summary>
    public BindingInfo options = BindingInfo.Collection<string>();

    /// <summary>Chosen without executing the command.</summary>
    public BindingInfo defaultIndex = BindingInfo.Variable<int>();
    CollectionBinding<string> optionsBinding = null!;

    private protected override void RegisterChoices()
    {
        optionsBinding = RegisterCollection<string>(options).OnChanged(OnOptionsChanged).GetBinding();
        RegisterVariable<int>(defaultIndex).OnChanged(Dropdown.SetWithoutNotify);
    }

    void OnOptionsChanged()
    {
        Dropdown.ClearOptions();
        foreach (var option in optionsBinding.Property)
            Dropdown.AddOption(option);
    }
}

/// <summary>Executes the command when editing ends, and on wish with every letter.</summary>
[Companion(typeof(InputField))]
public class InputFieldBinder : ComponentBinder
{
    /// <summary>Executed with the new value; the control can be used while it can be.</summary>
    public BindingInfo onValueChanged = BindingInfo.Command<string>();
    public BindingInfo text = BindingInfo.Variable<object>();

    /// <summary>Executes the command with every letter too.</summary>
    public bool sendOnValueChanged;
    InputField field = null!;
    CommandBinding<string> command = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        field = GetComponent<InputField>()!;
        command = RegisterCommand<string>(onValueChanged).OnCanExecuteChanged(value => field.Interactable = value).GetBinding();
        RegisterVariable<object?>(text).OnChanged(value => field.Text = value?.ToString() ?? "");
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        field.OnValueChanged.Raised += OnEdit;
        field.OnEndEdit.Raised += Send;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        field.OnValueChanged.Raised -= OnEdit;
        field.OnEndEdit.Raised -= Send;
    }

    void OnEdit(string value)
    {
        if (sendOnValueChanged)
            Send(value);
    }

    void Send(string value) => command.Property.Execute(value);
}

/// <summary>Also binds how long the text may be.</summary>
[Companion(typeof(InputField))]
public sealed class RichTextInputFieldBinder : InputFieldBinder
{
    /// <summary>Only numbers above 0 count.</summary>
    public BindingInfo characterLimit = BindingInfo.Variable<int>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var field = GetComponent<InputField>()!;
        RegisterVariable<int>(characterLimit).OnChanged(value => field.CharacterLimit = value > 0 ? value : field.CharacterLimit);
    }
}
