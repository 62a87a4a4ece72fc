/*
 * Turns the four contact and trigger callbacks into an event type, for which Raise invokes the
 * matching entries of Events in array order. Who touched the object isn't passed on. An entry with
 * Once set is skipped after its first run, because Raise marks it as Executed.
 */
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Common.Physics;

public enum PhysicsEventType : byte
{
    CollisionEnter = 0,
    CollisionExit = 1,
    TriggerEnter = 10,
    TriggerExit = 11,
}

/// <summary>What a recipe wires to a touch.</summary>
public sealed class PhysicsEngineEvent
{
    public PhysicsEventType Type;
    public bool Once;
    public SceneEvent Event = new();

    internal bool Executed { get; set; }
}

/// <summary>Raises wired events when its object is touched or entered.</summary>
public sealed class PhysicsEngineEventHandler : Component, IContactListener, ITriggerListener
{
    public PhysicsEngineEvent[] Events = [];

    void IContactListener.OnContactEnter(in Contact contact) => Raise(PhysicsEventType.CollisionEnter);

    void IContactListener.OnContactExit(in Contact contact) => Raise(PhysicsEventType.CollisionExit);

    void ITriggerListener.OnTriggerEnter(Collider other) => Raise(PhysicsEventType.TriggerEnter);

    void ITriggerListener.OnTriggerExit(Collider other) => Raise(PhysicsEventType.TriggerExit);

    void Raise(PhysicsEventType type)
    {
        foreach (var wired in Events)
        {
            if (wired.Type != type || wired.Executed)
                continue;
            // Set before the invoke, so that a handler which causes the same event again can't run
            // a Once entry twice. Other entries get false and stay ready.
            wired.Executed = wired.Once;
            wired.Event.Invoke();
        }
    }
}
