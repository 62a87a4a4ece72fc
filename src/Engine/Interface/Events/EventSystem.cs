using System.Runtime.InteropServices;

namespace Dova.Engine.Interface;

/// <summary>
/// Brings pointers, keys and gamepads to the elements of the interface. Devices report here what happens, in the order in which it
/// happens, during <see cref="FramePhase.Events"/>; a scripted finger does the same.
/// </summary>
public static partial class EventSystem
{
    /// <summary>A tap may tremble by this part of the screen's height.</summary>
    const float DragDistance = 0.012f;

    static readonly Dictionary<int, PointerEvent> Pointers = [];
    static readonly List<SceneObject> Chain = [];
    static SceneObject? selected;
    static bool isSelectedByPointer;

    static EventSystem()
    {
        Attach();
        App.Resetting += () =>
        {
            Pointers.Clear();
            Openers.Clear();
            selected = null;
            Array.Clear(LastPresses);
            (keyPress, heldCancel, start, emptyPress) = (default, default, null, default);
            IsNavigating = false;
            Attach();
        };

        static void Attach()
        {
            FrameLoop.Add(FramePhase.Events, Follow, EventOrder.Interface);
            // Whoever has ridden a race in between comes back to nothing.
            Scenes.Unloaded += _ => Openers.Clear();
        }
    }

    /// <summary>The element that keyboard and gamepad act on.</summary>
    public static SceneObject? Selected
    {
        get => selected.OrNull();
        set
        {
            (isSelectedByPointer, start) = (false, null);
            if (selected == value)
                return;
            var last = selected.OrNull();
            selected = value;
            Send<ISelect>(last, static handler => handler.OnDeselect());
            if (selected == value)
                Send<ISelect>(value, static handler => handler.OnSelect());
        }
    }

    /// <summary>True while the player moves the selection with keys or a gamepad: then it is shown.</summary>
    public static bool IsNavigating { get; private set; }

    /// <summary>True while typed letters belong to a text field, and not to the game.</summary>
    public static bool IsTyping => Selected?.GetComponent<ITextInput>() is { IsEditing: true };

    /// <summary>Whether something of the interface lies under a pointer, so that the world behind must not react.</summary>
    public static bool IsPointerOverInterface(int pointerId = PointerEvent.Mouse) =>
        Pointers.TryGetValue(pointerId, out var pointer) && GraphicRaycaster.Find(pointer.Position) != null;

    /// <summary>Whether a press at a point of the screen is meant for the interface, also while that takes none.</summary>
    public static bool IsOverInterface(Vector2 position) =>
        GraphicRaycaster.Find(position, findsCutOff: true) != null || !IsMeant(null, Press.Pointer, position);

    /// <summary>A finger or the mouse is at a point of the screen now.</summary>
    public static void PointerMove(int pointerId, Vector2 position)
    {
        var pointer = Find(pointerId);
        MoveTo(pointer, position);
        if (pointer.IsPressed)
            Drag(pointer);
        Hover(pointer);
    }

    /// <summary>A press begins; a second button of the same mouse means nothing meanwhile.</summary>
    public static void PointerDown(int pointerId, Vector2 position, PointerButton button = PointerButton.Primary)
    {
        var pointer = Find(pointerId);
        if (pointer.IsPressed)
            return;
        IsNavigating = false;
        Openers.Clear();
        MoveTo(pointer, position);
        Hover(pointer);
        pointer.IsPressed = true;
        pointer.Button = button;
        pointer.PressPosition = position;
        pointer.Delta = Vector2.Zero;

        var target = pointer.Target;
        Selected = FindHandler<ISelect>(target);
        isSelectedByPointer = true;
        // Other buttons can only drag.
        var (clickable, pressed) = (FindHandler<IPointerClick>(target), FindHandler<IPointerPress>(target));
        var presses = button == PointerButton.Primary && !Ignores(clickable ?? pressed, Press.Pointer, position);
        if (target == null)
            return;
        pointer.Raycaster = GraphicRaycaster.Of(target.Transform.Rectangle!);
        pointer.Interruptions = pointer.Raycaster?.Interruptions ?? 0;
        pointer.Dragged = FindHandler<IPointerDrag>(target);
        if (Catch(pointer.Dragged))
            return;
        if (presses)
        {
            pointer.Pressed = pressed;
            pointer.Clickable = clickable;
            Send<IPointerPress>(pointer.Pressed, pointer, static (handler, e) => handler.OnPointerDown(e));
        }
        if (pointer.Dragged?.GetComponent<IPointerDrag>() is not { WaitsForDistance: false })
            return;
        // A hand that trembles doesn't slide what it doesn't press.
        if (presses)
            BeginDrag(pointer);
        else
            pointer.Dragged = null;
    }

    /// <summary>The press ends; that is a click when the pointer is over what it pressed.</summary>
    public static void PointerUp(int pointerId, Vector2 position, PointerButton button = PointerButton.Primary)
    {
        var pointer = Find(pointerId);
        if (!pointer.IsPressed || pointer.Button != button)
            return;
        MoveTo(pointer, position);
        Drag(pointer);
        Hover(pointer);
        var clickable = pointer.IsCut ? null : pointer.Clickable;
        Release(pointer);
        if (clickable != null && FindHandler<IPointerClick>(pointer.Target) == clickable)
        {
            Remember(clickable, Press.Pointer, position);
            Send<IPointerClick>(clickable, pointer, static (handler, e) => handler.OnPointerClick(e));
        }
        if (pointerId != PointerEvent.Mouse)
            Leave(pointer);
    }

    /// <summary>Ends a press without a click: the finger left the screen's edge, or the window lost the focus.</summary>
    public static void PointerCancel(int pointerId)
    {
        if (!Pointers.TryGetValue(pointerId, out var pointer))
            return;
        Release(pointer);
        Leave(pointer);
    }

    /// <summary>A finger that is no mouse has gone: nothing hovers any more.</summary>
    public static void PointerLeave(int pointerId)
    {
        if (Pointers.TryGetValue(pointerId, out var pointer))
            Leave(pointer);
    }

    /// <summary>The wheel was turned, in notches; y is positive when it turns away from the player.</summary>
    public static void Scroll(int pointerId, Vector2 position, Vector2 notches)
    {
        var pointer = Find(pointerId);
        MoveTo(pointer, position);
        Hover(pointer);
        pointer.Scroll = notches;
        Send<IPointerScroll>(FindHandler<IPointerScroll>(pointer.Target), pointer, static (handler, e) => handler.OnScroll(e));
        pointer.Scroll = Vector2.Zero;
    }

    /// <summary>The nearest element, from this one upwards, with an active component that has the interface.</summary>
    public static SceneObject? FindHandler<T>(SceneObject? from) where T : class
    {
        for (var at = from; at != null; at = at.Parent)
            foreach (var component in CollectionsMarshal.AsSpan(at.ComponentList))
                if (component is T && component.IsActiveAndEnabled && component.Life == LifeState.Alive)
                    return at;
        return null;
    }

    internal static void Forget(Selectable control) => Openers.Remove(control);

    static bool Catch(SceneObject? dragged)
    {
        var wasMoving = false;
        for (var at = dragged; at != null; at = FindHandler<IPointerDrag>(at.Parent))
            wasMoving |= at.GetComponent<IPointerDrag>()!.Catch();
        return wasMoving;
    }

    static SceneObject? FindTaker(SceneObject? dragged, Vector2 way)
    {
        while (dragged.IsAlive() && dragged.GetComponent<IPointerDrag>()?.Takes(way) != true)
            dragged = FindHandler<IPointerDrag>(dragged.Parent);
        return dragged.OrNull();
    }

    /// <summary>Once a frame: elements move under a pointer that stands still, and cut off presses end.</summary>
    static void Follow()
    {
        if (Time.UnscaledNow >= keyPress.End)
            EndKeyPress();
        LetGoOfCancel();
        SelectMainControl();
        foreach (var pointer in Pointers.Values)
        {
            if (pointer.IsPressed && pointer.IsCut)
                EndCalls(pointer);
            pointer.Delta = Vector2.Zero;
            if (pointer.IsHere)
                Hover(pointer);
        }
    }

    static PointerEvent Find(int pointerId)
    {
        if (!Pointers.TryGetValue(pointerId, out var pointer))
            Pointers.Add(pointerId, pointer = new PointerEvent { PointerId = pointerId });
        return pointer;
    }

    static void MoveTo(PointerEvent pointer, Vector2 position)
    {
        pointer.Delta = position - pointer.Position;
        pointer.Position = position;
        pointer.IsHere = true;
    }

    static void Drag(PointerEvent pointer)
    {
        if (pointer.Dragged == null || pointer.IsCut || pointer.Delta == Vector2.Zero)
            return;
        if (!pointer.IsDragging)
        {
            var distance = DragDistance * Screen.Height;
            var way = pointer.Position - pointer.PressPosition;
            if (way.LengthSquared() < distance * distance)
                return;
            pointer.Dragged = FindTaker(pointer.Dragged, way) ?? pointer.Dragged;
            BeginDrag(pointer);
        }
        Send<IPointerDrag>(pointer.Dragged, pointer, static (handler, e) => handler.OnDrag(e));
    }

    static void BeginDrag(PointerEvent pointer)
    {
        pointer.IsDragging = true;
        // A list that is dragged by a button on it doesn't press that button.
        if (pointer.Dragged != pointer.Pressed)
        {
            Send<IPointerPress>(pointer.Pressed, pointer, static (handler, e) => handler.OnPointerUp(e));
            pointer.Pressed = null;
            pointer.Clickable = null;
        }
        Send<IPointerDrag>(pointer.Dragged, pointer, static (handler, e) => handler.OnBeginDrag(e));
    }

    static void Release(PointerEvent pointer)
    {
        EndCalls(pointer);
        pointer.IsPressed = false;
        pointer.Raycaster = null;
    }

    static void EndCalls(PointerEvent pointer)
    {
        var (pressed, dragged, wasDragging) = (pointer.Pressed, pointer.Dragged, pointer.IsDragging);
        pointer.Pressed = null;
        pointer.Clickable = null;
        pointer.Dragged = null;
        pointer.IsDragging = false;
        Send<IPointerPress>(pressed, pointer, static (handler, e) => handler.OnPointerUp(e));
        if (wasDragging)
            Send<IPointerDrag>(dragged, pointer, static (handler, e) => handler.OnEndDrag(e));
    }

    static void Leave(PointerEvent pointer)
    {
        pointer.Target = null;
        pointer.IsHere = false;
        Chain.Clear();
        Exchange(pointer);
    }

    static void Hover(PointerEvent pointer)
    {
        pointer.Target = GraphicRaycaster.Find(pointer.Position)?.Owner;
        Chain.Clear();
        for (var at = pointer.Target; at != null; at = at.Parent)
            if (at.GetComponent<IPointerHover>() != null)
                Chain.Add(at);
        Exchange(pointer);
    }

    /// <summary>Tells what the pointer has left and what it has come over.</summary>
    static void Exchange(PointerEvent pointer)
    {
        var hovered = pointer.Hovered;
        for (var i = hovered.Count - 1; i >= 0; i--)
        {
            if (Chain.Contains(hovered[i]))
                continue;
            var left = hovered[i];
            hovered.RemoveAt(i);
            Send<IPointerHover>(left, pointer, static (handler, e) => handler.OnPointerExit(e));
        }
        for (var i = 0; i < Chain.Count; i++)
        {
            if (hovered.Contains(Chain[i]))
                continue;
            hovered.Add(Chain[i]);
            Send<IPointerHover>(Chain[i], pointer, static (handler, e) => handler.OnPointerEnter(e));
        }
    }

    static void Send<T>(SceneObject? target, Action<T> call) where T : class =>
        Send<T, Action<T>>(target, call, static (handler, call) => call(handler));

    static void Send<T>(SceneObject? target, PointerEvent e, Action<T, PointerEvent> call) where T : class =>
        Send<T, PointerEvent>(target, e, call);

    static void Send<T, TArgument>(SceneObject? target, TArgument argument, Action<T, TArgument> call) where T : class
    {
        for (var i = 0; target.IsAlive() && i < target.ComponentList.Count; i++)
            if (target.ComponentList[i] is T handler && target.ComponentList[i] is { IsActiveAndEnabled: true, Life: LifeState.Alive })
                try
                {
                    call(handler, argument);
                }
                catch (Exception exception)
                {
                    Log.Exception(exception, handler);
                }
    }
}
