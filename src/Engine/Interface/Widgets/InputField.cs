/*
 * Edits one line of text between BeginEdit and EndEdit; typed letters and edit keys are ignored
 * outside that span. The state is the text and two places in it, caret and mark, with the
 * selection between them. Each change of the text passes through Set, which calls Show and then
 * raises OnValueChanged. Typed and pasted characters reach it through Insert, where limit and
 * validator apply. Show brings the text component, the placeholder and the two bars in line with
 * the state, so whoever moves caret or mark has to see that it runs afterwards.
 */
using System.Globalization;

namespace Dova.Engine.Interface;

/// <summary>A line of text that the player writes.</summary>
public sealed class InputField : Selectable, IPointerDrag, IPointerClick, ISubmit, ICancel, ITextInput
{
    const float CaretWidth = 4;
    const double BlinkSeconds = 0.5;

    [Authored] string text = "";

    /// <summary>
    /// The text as editing began; OnCancel puts it back.
    /// </summary>
    string textBefore = "";
    int caret;
    /// <summary>
    /// The end of the selection that stays put while the caret moves. Equal to the caret, it means
    /// that nothing is marked.
    /// </summary>
    int mark;
    double shownSince;
    /// <summary>
    /// How far the text component is shifted to the left at present, so that KeepInView can move it
    /// by the difference alone.
    /// </summary>
    float scrolled;
    Image? caretImage;
    Image? markImage;

    /// <summary>Shows the text. A long one slides along with the caret: put it into a mask.</summary>
    public RichText? TextComponent;

    /// <summary>Shown while there is no text.</summary>
    public Graphic? Placeholder;

    /// <summary>The most letters it takes; 0 sets no limit.</summary>
    public int CharacterLimit;

    /// <summary>Asked for each typed or pasted character, but not for a text set by code.</summary>
    public InputValidator? Validator;
    /// <summary>
    /// Read once, when the bar is made at the first editing; a later value doesn't recolour it.
    /// </summary>
    public Color SelectionColor = new(0.17f, 0.85f, 1, 0.4f);

    /// <summary>Every change, also one made by code.</summary>
    public SceneEvent<string> OnValueChanged = new();

    /// <summary>The player is done: by Enter, by Escape, or by going elsewhere.</summary>
    public SceneEvent<string> OnEndEdit = new();

    /// <summary>The writing was ended by Enter.</summary>
    public SceneEvent OnSubmitted = new();

    /// <summary>Something typed or pasted was left out: the validator won't have it, or there is no room.</summary>
    public SceneEvent OnRefused = new();

    /// <summary>Typed letters go into it.</summary>
    public bool IsEditing { get; private set; }

    /// <summary>What stands in it, cut to the limit.</summary>
    public string Text
    {
        get => text;
        set
        {
            Set(Limit(value ?? ""));
            // Set leaves both places alone, so they are pulled back into the new text here: a
            // caret at 8 goes to 3 in "abc". This also drops the selection.
            caret = mark = Math.Min(caret, text.Length);
            Show();
        }
    }

    /// <summary>Where the next letter goes.</summary>
    public int CaretPosition
    {
        get => caret;
        set
        {
            caret = mark = Math.Clamp(value, 0, text.Length);
            Show();
        }
    }

    bool IPointerDrag.WaitsForDistance => false;

    /// <summary>Selects the field and begins to write in it.</summary>
    public void Activate()
    {
        Select();
        BeginEdit();
    }

    public void OnTyped(string typed)
    {
        if (!IsEditing)
            return;
        // Comes before the inserting, so that the replaced letters free their room under the
        // limit. They are gone even if everything typed is then refused.
        RemoveMarked();
        var isWhole = true;
        // The &= doesn't short-circuit, so characters after a refused one still get their turn:
        // with a validator that takes only digits, "1a2" leaves "12" and raises OnRefused once.
        // OnValueChanged is raised for each character that changes the text.
        foreach (var character in typed)
            isWhole &= Insert(character);
        Show();
        if (!isWhole)
            OnRefused.Invoke();
    }

    public void OnEdit(EditKey key, bool isSelecting, bool byWord)
    {
        if (!IsEditing)
            return;
        switch (key)
        {
            case EditKey.Left:
                // Without selecting, a marked range collapses to its near edge instead of moving a
                // step: from mark 2 and caret 5, Left goes to 2 and Right to 5.
                MoveCaret(!isSelecting && mark != caret ? Math.Min(mark, caret) : Step(-1, byWord), isSelecting);
                break;
            case EditKey.Right:
                MoveCaret(!isSelecting && mark != caret ? Math.Max(mark, caret) : Step(1, byWord), isSelecting);
                break;
            case EditKey.Home or EditKey.Up:
                MoveCaret(0, isSelecting);
                break;
            case EditKey.End or EditKey.Down:
                MoveCaret(text.Length, isSelecting);
                break;
            case EditKey.Backspace or EditKey.Delete:
                // With nothing marked, the neighbouring letter or word is marked first and then
                // removed like a selection. At the edge of the text Step stays where it is, so
                // nothing is removed.
                if (mark == caret)
                    mark = Step(key == EditKey.Backspace ? -1 : 1, byWord);
                RemoveMarked();
                break;
            case EditKey.SelectAll:
                (mark, caret) = (0, text.Length);
                break;
            case EditKey.Copy or EditKey.Cut when mark != caret:
                Clipboard.Text = text[Math.Min(mark, caret)..Math.Max(mark, caret)];
                if (key == EditKey.Cut)
                    RemoveMarked();
                break;
            case EditKey.Paste:
                // Insert refuses control characters, so line breaks become spaces first; otherwise
                // the words around them would run together.
                OnTyped(Clipboard.Text.ReplaceLineEndings(" "));
                break;
        }
        Show();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsInteractable)
            return;
        BeginEdit();
        // Must follow BeginEdit, which marks the whole text; setting the caret collapses that to
        // the place pressed. During editing BeginEdit does nothing and only the caret moves.
        CaretPosition = IndexAt(e);
    }

    public void OnBeginDrag(PointerEvent e) { }

    public void OnDrag(PointerEvent e)
    {
        if (!IsEditing)
            return;
        // The mark stays where the press put it, so the drag selects from there.
        caret = IndexAt(e);
        Show();
    }

    public void OnEndDrag(PointerEvent e) { }

    public void OnPointerClick(PointerEvent e) { }

    public void OnSubmit()
    {
        if (!IsEditing)
        {
            BeginEdit();
            return;
        }
        // OnEndEdit is raised in here, so its listeners run before those of OnSubmitted.
        EndEdit();
        OnSubmitted.Invoke();
    }

    /// <summary>Escape gives back what stood there before. Where nothing has been written, it is meant for the screen.</summary>
    public bool OnCancel()
    {
        if (!IsEditing)
            return false;
        // Compared before Set overwrites the text. Set comes before EndEdit so that OnEndEdit
        // hands out the restored text.
        var hasChanged = text != textBefore;
        Set(textBefore);
        EndEdit();
        return hasChanged;
    }

    public override void OnDeselect()
    {
        base.OnDeselect();
        EndEdit();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    protected internal override void OnDisable()
    {
        // Disabling keeps what was written, unlike OnCancel, and still raises OnEndEdit.
        EndEdit();
        base.OnDisable();
    }

    protected internal override void OnLateUpdate()
    {
        // Visible in the first half of each one-second cycle: on at 0.3 s, off at 0.7 s, on again
        // at 1.2 s.
        if (IsEditing && caretImage != null)
            caretImage.Enabled = (Time.UnscaledNow - shownSince) % (BlinkSeconds * 2) < BlinkSeconds;
    }

    void BeginEdit()
    {
        if (IsEditing || !IsActiveAndEnabled || !IsInteractable)
            return;
        IsEditing = true;
        textBefore = text;
        (mark, caret) = (0, text.Length);
        Show();
    }

    void EndEdit()
    {
        if (!IsEditing)
            return;
        // Cleared before the event, so that a listener that deselects or disables the field
        // doesn't end the editing a second time.
        IsEditing = false;
        mark = caret;
        Show();
        OnEndEdit.Invoke(text);
    }

    bool Insert(char character)
    {
        if (char.IsControl(character) || CharacterLimit > 0 && text.Length >= CharacterLimit)
            return false;
        var changed = text;
        var position = caret;
        // Without a validator the character goes in at the caret. With one, the field takes over
        // the text and place left in the two ref arguments; '\0' discards both, as they are only
        // copies.
        if (Validator == null)
            changed = changed.Insert(position++, character.ToString());
        else if (Validator.Validate(ref changed, ref position, character) == '\0')
            return false;
        Set(changed);
        // OnValueChanged has run inside Set, and a listener may have set a shorter text, hence the
        // clamp to the present length.
        caret = mark = Math.Clamp(position, 0, text.Length);
        return true;
    }

    void RemoveMarked()
    {
        var (from, to) = (Math.Min(mark, caret), Math.Max(mark, caret));
        if (from == to)
            return;
        // Moved before Set, because Set calls Show, which would otherwise look up places of the
        // old, longer text.
        caret = mark = from;
        Set(text.Remove(from, to - from));
    }

    void Set(string value)
    {
        if (text == value)
            return;
        text = value;
        Show();
        OnValueChanged.Invoke(text);
    }

    string Limit(string value) => CharacterLimit > 0 && value.Length > CharacterLimit ? value[..CharacterLimit] : value;

    void MoveCaret(int to, bool isSelecting)
    {
        caret = Math.Clamp(to, 0, text.Length);
        if (!isSelecting)
            mark = caret;
    }

    /// <summary>The place one letter or one word further. What looks like one letter is passed as one.</summary>
    int Step(int way, bool byWord)
    {
        // By word it stops where a letter follows a space, or at either end: in "one two" it goes
        // from 0 to 4, and from 7 back to 4. The tests for the ends come first and keep text[at -
        // 1] and text[at] in range. A letter with a combining accent is two chars but one step.
        var at = caret;
        do
        {
            if (way > 0 ? at >= text.Length : at <= 0)
                return at;
            at = way > 0
                ? at + StringInfo.GetNextTextElementLength(text, at)
                : StringInfo.ParseCombiningCharacters(text[..at])[^1];
        }
        while (byWord && !(at == 0 || at == text.Length || text[at - 1] == ' ' && text[at] != ' '));
        return at;
    }

    int IndexAt(PointerEvent e) => TextComponent is { } shown
        ? Math.Min(text.Length, shown.IndexAt(shown.Transform.Rectangle!.ScreenToLocal(e.Position))) : 0;

    void Show()
    {
        if (!IsActiveAndEnabled || TextComponent == null)
            return;
        TextComponent.ReadsMarks = false;
        TextComponent.Text = text;
        if (Placeholder.IsAlive())
            Placeholder.Enabled = text.Length == 0;
        // The bars are made at the first editing. Once they exist, the rest also runs after
        // editing, to hide them and slide the text back.
        if (!IsEditing && caretImage == null)
            return;
        // Restarts the blinking, so that the caret is visible right after each change.
        shownSince = Time.UnscaledNow;
        caretImage ??= CreateBar("Caret", TextComponent.Color);
        markImage ??= CreateBar("Selection", SelectionColor);
        caretImage.Enabled = IsEditing;
        markImage.Enabled = IsEditing && mark != caret;
        var (from, to) = (TextComponent.CaretAt(Math.Min(mark, caret)), TextComponent.CaretAt(Math.Max(mark, caret)));
        var at = caret < mark ? from : to;
        Place(caretImage, at, CaretWidth);
        Place(markImage, (from + to) / 2, to.X - from.X);
        KeepInView(TextComponent, at.X);
    }

    void KeepInView(RichText shown, float caretX)
    {
        var element = shown.Transform.Rectangle!;
        var room = shown.Margin.Inset(element.Rect);
        // The largest shift that neither leaves a gap after the text nor pushes the caret out at
        // the left. In a room from 0 to 100 with text up to 150, a caret at 130 shifts by 30; back
        // at 20, it lowers the shift to 20. Text that fits gives a negative value, which becomes
        // 0.
        var most = Math.Min(shown.CaretAt(text.Length).X - room.XMax, caretX - room.X);
        var wanted = IsEditing ? Math.Max(0, Math.Min(most, Math.Max(scrolled, caretX - room.XMax))) : 0;
        element.AnchoredPosition += new Vector2(scrolled - wanted, 0);
        scrolled = wanted;
    }

    Image CreateBar(string name, Color color)
    {
        // A child of the text, so the bar shares the space of CaretAt and slides along with it.
        var bar = new SceneObject(name, TextComponent!.Owner);
        return bar.AddComponent<Image>(image => image.Color = color);
    }

    void Place(Image bar, Vector2 center, float width)
    {
        var element = bar.Transform.Rectangle!;
        element.SizeDelta = new Vector2(width, TextComponent!.FontSize * 1.1f);
        bar.Transform.LocalPosition = new Vector3(center, 0);
    }
}
