namespace Dova.Engine.Interface;

/// <summary>A value that is set by dragging a handle along a way, or in steps by keys.</summary>
public abstract class SlidingControl : Selectable, IPointerDrag, IMove
{
    /// <summary>A key moves a handle that has no steps by this part of the way.</summary>
    private protected const float KeyPart = 0.1f;

    [Authored] float value;
    [Authored] SlideDirection direction;

    /// <summary>Lies in its parent at the value.</summary>
    public RectTransform? Handle;

    /// <summary>Every change of the value, also one made by code.</summary>
    public SceneEvent<float> OnValueChanged = new();

    /// <summary>What it stands at; a value that it can't take becomes the nearest one that it can.</summary>
    public float Value
    {
        get => value;
        set
        {
            if (Set(value))
                OnValueChanged.Invoke(this.value);
        }
    }

    /// <summary>Where the value grows.</summary>
    public SlideDirection Direction { get => direction; set => Change(ref direction, value); }

    bool IPointerDrag.WaitsForDistance => false;

    private protected abstract float KeyStep { get; }

    /// <summary>Sets the value and tells nobody.</summary>
    public void SetWithoutNotify(float newValue) => Set(newValue);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        OnDrag(e);
    }

    public void OnBeginDrag(PointerEvent e) { }

    public void OnDrag(PointerEvent e)
    {
        if (e.Button == PointerButton.Primary && IsInteractable)
            Follow(e.Position);
    }

    public void OnEndDrag(PointerEvent e) { }

    public bool OnMove(MoveDirection move)
    {
        var step = direction.StepOf(move);
        Value += step * KeyStep;
        return step != 0;
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    private protected abstract float Nearest(float wanted);

    /// <summary>Takes the value that belongs to a point of the screen.</summary>
    private protected abstract void Follow(Vector2 point);

    private protected abstract void Show();

    private protected void Change<T>(ref T field, T setting)
    {
        field = setting;
        Value = value;
        Show();
    }

    bool Set(float wanted)
    {
        wanted = Nearest(wanted);
        if (value == wanted)
            return false;
        value = wanted;
        Show();
        return true;
    }
}
