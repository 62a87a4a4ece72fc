namespace Dova.Engine.Interface;

// The nearest element, from the one under the pointer upwards, that has a component with the interface gets the event:
// all such components on it do.

/// <summary>The pointer comes over the element or something below it, and leaves it again.</summary>
public interface IPointerHover
{
    void OnPointerEnter(PointerEvent e);
    void OnPointerExit(PointerEvent e);
}

/// <summary>A press of the primary button begins on the element and ends, wherever the pointer is by then.</summary>
public interface IPointerPress
{
    void OnPointerDown(PointerEvent e);
    void OnPointerUp(PointerEvent e);
}

/// <summary>Such a press began and ended on the element, and no drag took it over.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

/// <summary>A pressed pointer moves.</summary>
public interface IPointerDrag
{
    /// <summary>Small movements don't count yet, so that a tap stays a tap.</summary>
    bool WaitsForDistance => true;

    /// <summary>Whether a drag that sets out this way is meant for it. If not, it goes to one above for which it is.</summary>
    bool Takes(Vector2 way) => true;

    /// <summary>A press begins on it or below it. True when that stopped it in full motion: such a press presses nothing.</summary>
    bool Catch() => false;

    void OnBeginDrag(PointerEvent e);
    void OnDrag(PointerEvent e);
    void OnEndDrag(PointerEvent e);
}

/// <summary>The wheel turns over the element.</summary>
public interface IPointerScroll
{
    void OnScroll(PointerEvent e);
}

/// <summary>The element can be the one that keyboard and gamepad act on.</summary>
public interface ISelect
{
    void OnSelect();
    void OnDeselect();
}

/// <summary>Enter, or the gamepad's lower button, on the selected element.</summary>
public interface ISubmit
{
    void OnSubmit();
}

/// <summary>Escape, or the gamepad's right button, on the selected element or below this one.</summary>
public interface ICancel
{
    /// <summary>False when there is nothing to cancel here: the elements above are asked next.</summary>
    bool OnCancel();
}

/// <summary>An arrow key or the gamepad's stick, on the selected element.</summary>
public interface IMove
{
    /// <summary>False hands the move on: the selection goes to the neighbour.</summary>
    bool OnMove(MoveDirection direction);
}

/// <summary>Where an arrow key or the stick points.</summary>
public enum MoveDirection { Left, Up, Right, Down }

/// <summary>The selected element takes what is typed.</summary>
public interface ITextInput
{
    bool IsEditing { get; }

    void OnTyped(string text);
    void OnEdit(EditKey key, bool isSelecting, bool byWord);
}

/// <summary>What a key does to a text other than writing.</summary>
public enum EditKey { Left, Right, Up, Down, Home, End, Backspace, Delete, SelectAll, Copy, Cut, Paste }
