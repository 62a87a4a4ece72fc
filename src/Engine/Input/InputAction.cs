namespace Dova.Engine.Input;

/// <summary>When an action counts as performed.</summary>
public enum ActionKind
{
    /// <summary>Performed when it goes down.</summary>
    Button,

    /// <summary>Performed with each change, back to rest too.</summary>
    Value,
}

/// <summary>
/// Something that sets off an action: one control, or up to four that make two axes. Paths are those of <see cref="Control"/>.
/// </summary>
public sealed class InputBinding
{
    /// <summary>The one control; with it the four below don't count.</summary>
    public string? Path;

    /// <summary>Those that make the axes: right minus left, up minus down.</summary>
    public string? Left, Right, Up, Down;

    Control? whole, left, right, up, down;

    internal void Connect(Action changed)
    {
        Find();
        foreach (var control in new[] { whole, left, right, up, down })
            if (control != null)
                control.Changed += changed;
    }

    internal void Disconnect(Action changed)
    {
        foreach (var control in new[] { whole, left, right, up, down })
            if (control != null)
                control.Changed -= changed;
    }

    internal Vector2 Read() => whole?.Value ?? new Vector2(Pressure(right) - Pressure(left), Pressure(up) - Pressure(down));

    static float Pressure(Control? control) => control?.Value.X ?? 0;

    void Find()
    {
        whole = Of(Path);
        left = Of(Left);
        right = Of(Right);
        up = Of(Up);
        down = Of(Down);

        static Control? Of(string? path) => string.IsNullOrEmpty(path) ? null : Control.Find(path);
    }
}

/// <summary>Something the player does, by name, whatever he does it with. It only acts while it is enabled.</summary>
public sealed class InputAction
{
    public string Name = "";
    public ActionKind Kind = ActionKind.Value;
    public InputBinding[] Bindings = [];

    bool isEnabled, wasPressed;
    Vector2 lastTold;

    /// <summary>Read <see cref="Value"/> or <see cref="Axes"/> for how.</summary>
    public event Action<InputAction>? Performed;

    /// <summary>The strongest of the bound controls.</summary>
    public Vector2 Axes
    {
        get
        {
            var strongest = Vector2.Zero;
            if (isEnabled && !InputMute.IsOn)
                foreach (var binding in Bindings)
                    if (binding.Read() is var value && value.LengthSquared() > strongest.LengthSquared())
                        strongest = value;
            return strongest;
        }
    }

    /// <summary>The first axis, or the pressure of a button or trigger; 0 while disabled.</summary>
    public float Value => Axes.X;

    /// <summary>From half its way on.</summary>
    public bool IsPressed => Axes.LengthSquared() >= 0.25f;

    /// <summary>What is held at this moment doesn't perform it.</summary>
    public void Enable()
    {
        if (isEnabled)
            return;
        isEnabled = true;
        foreach (var binding in Bindings)
            binding.Connect(Follow);
        // What is held already was not pressed for this action.
        lastTold = Axes;
        wasPressed = IsPressed;
    }

    /// <summary>It reads as at rest from now on, without being performed.</summary>
    public void Disable()
    {
        if (!isEnabled)
            return;
        isEnabled = false;
        foreach (var binding in Bindings)
            binding.Disconnect(Follow);
    }

    void Follow()
    {
        var axes = Axes;
        var isPressed = IsPressed;
        var isPerformed = Kind == ActionKind.Button ? isPressed && !wasPressed : axes != lastTold;
        wasPressed = isPressed;
        lastTold = axes;
        if (!isPerformed || Performed is not { } performed)
            return;
        try
        {
            performed(this);
        }
        catch (Exception e)
        {
            Log.Exception(e, performed.Target);
        }
    }
}

/// <summary>A set of actions, read from the content folder.</summary>
[NeedsItsFile]
public sealed class InputActions : Asset
{
    [NotEmpty] public InputAction[] Actions = [];

    /// <summary>The action of that name, or null.</summary>
    public InputAction? Find(string name) => Array.Find(Actions, action => action.Name == name);
}
