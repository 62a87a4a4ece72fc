namespace Dova.Engine.Interface;

/// <summary>What keys and gamepads do with the selected element.</summary>
public static partial class EventSystem
{
    // So long a control looks pressed when a key has used it.
    const float KeyPressSeconds = 0.1f;

    // Controls that a key has pressed, the latest last. When what they opened is closed, the selection comes back to them, once.
    static readonly List<Selectable> Openers = [];
    static (Selectable? Control, double End) keyPress;

    // The ways back that were there when Cancel was pressed again while a screen was still closing, and until when it counts for the next one.
    static (Selectable[]? WaysBack, double End) heldCancel;

    // What was pressed last was a way out.
    static bool isGoingBack;

    // Where keys that are nowhere set out.
    static Selectable? start;

    /// <summary>Whether something is selected that the player can reach.</summary>
    public static bool IsSomewhere => Current() != null;

    /// <summary>Moves the selection, or what is selected.</summary>
    public static void Move(MoveDirection direction)
    {
        MoveOn();
        var current = Current() ?? (LatestOpener() == null && Start() == null ? Navigation.Chosen() : null);
        ShowSelection();
        if (current == null || current.GetComponent<IMove>()?.OnMove(direction) == true)
            return;
        if (Navigation.Neighbour(current, direction) is { } next)
            Selected = next.Owner;
    }

    /// <summary>Moves the selection through all controls, in reading order.</summary>
    public static void MoveNext(bool backwards = false)
    {
        MoveOn();
        IsNavigating = true;
        var next = Navigation.Next(Current(), backwards);
        Selected = next?.Owner;
        next?.Refresh();
    }

    /// <summary>
    /// Shows the selection; without one, the control that was pressed last takes it, or else the one that looks chosen, or the first.
    /// </summary>
    public static void ShowSelection()
    {
        IsNavigating = true;
        var control = Current() ?? ComeBack() ?? Start() ?? Navigation.Chosen() ?? Navigation.First();
        Selected = control?.Owner;
        control?.Refresh();
    }

    /// <summary>
    /// For screens without a main control: keys that are nowhere come back to what they have pressed last, or else set out from this one. It may
    /// have a price: whoever is still pressing what was there before doesn't pay it.
    /// </summary>
    /// <param name="isSelected">If not, the next press selects it.</param>
    public static void SetOutFrom(Selectable control, bool isSelected = true)
    {
        if (IsSomewhere || IsTyping || !IsWithinReach(control))
            return;
        if (ComeBack() is { } opener)
            ReturnTo(opener);
        else if (control != start)
        {
            if (isSelected)
                Selected = control.Owner;
            start = control;
            Wait(Press.Submit);
        }
    }

    /// <summary>The same as <see cref="Submit"/>. Where there is nothing to press yet, it shows what the next press would.</summary>
    public static bool Confirm()
    {
        if (Submit())
            return true;
        if (IsMeant(null, Press.Submit))
            ShowSelection();
        return false;
    }

    /// <summary>Presses the selected element, if the player can reach it; false when there is none.</summary>
    public static bool Submit()
    {
        // What was last clicked is only where the arrow keys set out from: nobody sees that it is selected.
        var current = isSelectedByPointer && !IsNavigating && !IsTyping ? Navigation.MainControl() : Current();
        if (Ignores(current?.Owner, Press.Submit))
            return current != null;
        if (current == null)
        {
            Remember(null, Press.Submit);
            return false;
        }
        Openers.Remove(current);
        Openers.Add(current);
        PressByKey(current, Press.Submit);
        return true;
    }

    /// <summary>Lets the selected element or one above it take back what it began; else presses the way out, if there is one.</summary>
    public static void Cancel()
    {
        for (var at = FindHandler<ICancel>(Reachable()?.Owner); at != null; at = FindHandler<ICancel>(at.Parent))
            if (at.GetComponent<ICancel>()!.OnCancel())
                return;
        var wayOut = Navigation.WayOut();
        if (Ignores(wayOut?.Owner, Press.Cancel))
        {
            if (wayOut == null)
                heldCancel = ([.. Selectable.All.Where(control => control is Button { LeadsBack: true })], Time.RealNow + MeantSeconds);
            return;
        }
        if (wayOut != null)
            PressByKey(wayOut, Press.Cancel);
        else
            Remember(null, Press.Cancel);
    }

    /// <summary>Gives letters to the selected text field.</summary>
    public static void Type(string text)
    {
        MoveOn();
        if (Current() is ITextInput input)
            input.OnTyped(text);
    }

    /// <summary>Gives an editing key to the selected text field.</summary>
    public static void Edit(EditKey key, bool isSelecting = false, bool byWord = false)
    {
        if (Current() is ITextInput input)
            input.OnEdit(key, isSelecting, byWord);
    }

    /// <summary>What was pressed from the latest opener on is done with: on another screen it would lead the selection astray.</summary>
    static Selectable? ComeBack()
    {
        var opener = LatestOpener();
        if (opener != null)
            Openers.RemoveRange(Openers.IndexOf(opener), Openers.Count - Openers.IndexOf(opener));
        return opener;
    }

    static void ReturnTo(Selectable opener)
    {
        Selected = opener.Owner;
        // Also if he has just paid for it: he may still be pressing what came between.
        LastPresses[(int)Press.Submit].Control = null;
        Wait(Press.Submit);
    }

    static Selectable? LatestOpener() => Openers.FindLast(IsWithinReach);

    static Selectable? Start() => start != null && IsWithinReach(start) ? start : null;

    static bool IsWithinReach(Selectable control) => control is { IsNavigable: true, IsReachable: true } && !Navigation.IsCovered(control);

    static Selectable? Reachable() => Selected?.GetComponent<Selectable>() is { IsReachable: true } control ? control : null;

    /// <summary>A control that a pop-up has covered since it was selected is out of reach for keys too.</summary>
    static Selectable? Current() => Reachable() is { IsNavigable: true } control && !Navigation.IsCovered(control) ? control : null;

    static void PressByKey(Selectable control, Press by)
    {
        EndKeyPress();
        keyPress = (control, Time.UnscaledNow + KeyPressSeconds);
        isGoingBack = control is Button { IsWayOut: true };
        // A lesson may have locked the chosen one.
        var isTab = control.Owner.Parent?.Children.Any(tab => tab.GetComponent<Selectable>() is { IsChosen: true }) == true;
        // From where a tab leads nothing leads back.
        if (isTab)
            Openers.Clear();
        // Bars stay when a screen is left, but the keys don't stay on them.
        if (IsNavigating && (isTab || isGoingBack))
            Selected = null;
        control.ShowKeyPress(true);
        Remember(control.Owner, by);
        Send<ISubmit>(control.Owner, static handler => handler.OnSubmit());
    }

    static void LetGoOfCancel()
    {
        if (heldCancel.WaysBack is not { } waysBack)
            return;
        var wayOut = Navigation.WayOut();
        if (wayOut == null && Time.RealNow < heldCancel.End)
            return;
        heldCancel = default;
        if (wayOut != null && waysBack.Contains(wayOut))
            Cancel();
    }

    static void SelectMainControl()
    {
        if (Navigation.MainControl() is not { } main || IsTyping || main.HasBeenSelectedAsMain && Current() != null)
            return;
        // It comes within reach anew also where he comes back to.
        if ((main.HasBeenSelectedAsMain || isGoingBack) && ComeBack() is { } opener)
            ReturnTo(opener);
        else
            Selected = main.Owner;
        main.HasBeenSelectedAsMain = true;
    }

    static void EndKeyPress()
    {
        keyPress.Control.OrNull()?.ShowKeyPress(false);
        keyPress = default;
    }
}
