/*
 * Breaks its fractured object when a collider with a body enters the trigger, taking that
 * collider's position and its body's velocity as the blow.
 */
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>Flies to pieces when anything rides through, and slows nobody down.</summary>
public sealed class DestructibleTriggerObstacle : Component, ITriggerListener
{
    public SceneEvent OnDestruct = new();
    public SceneEvent OnDestructExit = new();
    public bool once;
    public BakedFracturedObject fracturedObject = null!;

    bool isTriggered;

    void ITriggerListener.OnTriggerEnter(Collider other)
    {
        // Without once, each further entry breaks it again and raises OnDestruct again.
        if (other.Body == null || once && isTriggered)
            return;
        fracturedObject.Destruct(other.Transform.Position, other.Body.Velocity);
        OnDestruct.Invoke();
        isTriggered = true;
    }

    void ITriggerListener.OnTriggerExit(Collider other)
    {
        // Not tied to once: each collider with a body raises this on leaving.
        if (other.Body != null)
            OnDestructExit.Invoke();
    }
}
