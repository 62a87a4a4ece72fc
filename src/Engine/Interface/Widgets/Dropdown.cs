namespace Dova.Engine.Interface;

/// <summary>One choice out of a list that opens when it is clicked.</summary>
public sealed class Dropdown : Selectable, IPointerClick, ISubmit, ICancel
{
    const int ListOrder = 30000;

    [Authored] List<string> options = [];
    [Authored] int value;

    readonly List<SceneObject> items = [];
    SceneObject? blocker;

    /// <summary>How far the open list was moved to stay on the screen.</summary>
    float raised;

    /// <summary>Shows the chosen option.</summary>
    public RichText? Label;

    /// <summary>The list; inactive until it opens.</summary>
    public RectTransform? List;

    /// <summary>Copied for each option beside itself; inactive. Its first text shows the option.</summary>
    public Button? Item;

    /// <summary>Another option was chosen, also by code.</summary>
    public SceneEvent<int> OnValueChanged = new();

    /// <summary>What can be chosen.</summary>
    public IReadOnlyList<string> Options => options;

    /// <summary>Its list is shown.</summary>
    public bool IsOpen => blocker != null;

    /// <summary>The place of the chosen option.</summary>
    public int Value
    {
        get => value;
        set => Set(value, isSilent: false);
    }

    /// <summary>Chooses an option and tells nobody.</summary>
    public void SetWithoutNotify(int newValue) => Set(newValue, isSilent: true);

    /// <summary>Empties the list and tells nobody.</summary>
    public void ClearOptions()
    {
        options.Clear();
        SetWithoutNotify(0);
        ShowLabel();
    }

    /// <summary>Adds an option at the end.</summary>
    public void AddOption(string option)
    {
        options.Add(option);
        ShowLabel();
    }

    public void OnPointerClick(PointerEvent e) => Open();

    public void OnSubmit() => Open();

    /// <summary>Its list lies below it, so this also ends a choice that was begun there.</summary>
    public bool OnCancel()
    {
        var wasOpen = IsOpen;
        Close();
        return wasOpen;
    }

    /// <summary>Shows the list in front of everything.</summary>
    public void Open()
    {
        if (IsOpen || !IsActiveAndEnabled || !IsInteractable || List == null || Item == null)
            return;
        blocker = CreateBlocker();
        Lift(List.Owner, ListOrder + 1);
        for (var i = 0; i < options.Count; i++)
        {
            var index = i;
            var item = Templates.Instantiate(Item.Owner, Item.Owner.Parent);
            items.Add(item);
            if (item.GetComponentInChildren<RichText>(includeInactive: true) is { } text)
                text.Text = options[i];
            item.GetComponent<Button>()!.OnClick.Raised += () => Choose(index);
            item.SetActive(true);
        }
        List.Owner.SetActive(true);
        Layout.Rebuild(List);
        raised = Math.Max(0, Screen.SafeArea.Y - List.WorldRect.Y) / Transform.WorldScale.Y;
        List.AnchoredPosition += new Vector2(0, raised);
        if (EventSystem.IsNavigating && value < items.Count)
            EventSystem.Selected = items[value];
    }

    /// <summary>Hides the list and leaves the choice as it is.</summary>
    public void Close()
    {
        if (!IsOpen)
            return;
        blocker!.Destroy();
        blocker = null;
        foreach (var item in items)
            item.Destroy();
        items.Clear();
        List!.Owner.SetActive(false);
        List.AnchoredPosition -= new Vector2(0, raised);
        if (EventSystem.IsNavigating)
            Select();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        ShowLabel();
    }

    protected internal override void OnDisable()
    {
        Close();
        base.OnDisable();
    }

    void Choose(int index)
    {
        Close();
        Value = index;
    }

    void Set(int newValue, bool isSilent)
    {
        newValue = Math.Clamp(newValue, 0, Math.Max(0, options.Count - 1));
        if (value == newValue)
            return;
        value = newValue;
        ShowLabel();
        if (!isSilent)
            OnValueChanged.Invoke(value);
    }

    void ShowLabel()
    {
        if (Label != null)
            Label.Text = value < options.Count ? options[value] : "";
    }

    /// <summary>A click anywhere else closes the list.</summary>
    SceneObject CreateBlocker()
    {
        var root = GetComponent<RectTransform>()!;
        while (root.Parent is { } parent)
            root = parent;
        var behind = new SceneObject("Dropdown blocker", root.Owner);
        var element = behind.AddComponent<RectTransform>();
        (element.AnchorMin, element.AnchorMax, element.SizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        behind.AddComponent<TouchArea>();
        Lift(behind, ListOrder);
        behind.AddComponent<Blocker>().Closes = this;
        return behind;
    }

    /// <summary>It gets no raycaster of its own: whatever blocks the dropdown must block its list.</summary>
    static void Lift(SceneObject target, int order)
    {
        var canvas = target.GetComponent<Canvas>() ?? target.AddComponent<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortOrder = order;
    }

    sealed class Blocker : Component, IPointerClick
    {
        public Dropdown? Closes;

        public void OnPointerClick(PointerEvent e) => Closes?.Close();
    }
}
