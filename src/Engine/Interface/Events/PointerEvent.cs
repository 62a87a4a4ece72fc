namespace Dova.Engine.Interface;

/// <summary>A button of the mouse; a finger is the primary one.</summary>
public enum PointerButton { Primary, Secondary, Middle }

/// <summary>What a finger or the mouse does. The same object for all events of a press: copy what must be kept.</summary>
public sealed class PointerEvent
{
    /// <summary>The mouse, and the first finger that takes its place.</summary>
    public const int Mouse = 0;

    /// <summary>Tells fingers apart.</summary>
    public int PointerId { get; internal init; }

    /// <summary>The one that began the press.</summary>
    public PointerButton Button { get; internal set; }

    /// <summary>Where it is on the screen, in pixels with y up.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>How far it has moved since the last event, in pixels.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where the press began.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>How far the wheel was turned, y up.</summary>
    public Vector2 Scroll { get; internal set; }

    /// <summary>It is down.</summary>
    public bool IsPressed { get; internal set; }

    /// <summary>It has moved far enough to drag something.</summary>
    public bool IsDragging { get; internal set; }

    /// <summary>The foremost element under the pointer.</summary>
    public SceneObject? Target { get; internal set; }

    /// <summary>False when the finger has left the screen.</summary>
    internal bool IsHere { get; set; }
    internal SceneObject? Pressed { get; set; }
    internal SceneObject? Clickable { get; set; }
    internal SceneObject? Dragged { get; set; }
    internal GraphicRaycaster? Raycaster { get; set; }
    internal int Interruptions { get; set; }
    internal bool IsCut => Raycaster is { } raycaster && (!raycaster.IsActiveAndEnabled || raycaster.Interruptions != Interruptions);
    internal List<SceneObject> Hovered { get; } = [];
}
