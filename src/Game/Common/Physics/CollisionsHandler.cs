using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Common.Physics;

public delegate void ContactHandler(in Contact contact);

public delegate void CollisionMessageHandler(object? sender, in Contact contact);

/// <summary>Passes on what touches an object, and lets others report a hit to it.</summary>
public sealed class CollisionsHandler : Component, IContactListener
{
    public event ContactHandler? CollisionEntered;
    public event ContactHandler? CollisionStayed;
    public event ContactHandler? CollisionExited;

    /// <summary>Something says that it was hit by this object.</summary>
    public event CollisionMessageHandler? CollisionMessageReceived;

    /// <summary>False from the first end of a touch on, even while others last.</summary>
    public bool IsColliding { get; private set; }

    /// <param name="contact">As the sender feels it.</param>
    public void OnCollisionMessage(object? messageObject, in Contact contact) => CollisionMessageReceived?.Invoke(messageObject, contact);

    void IContactListener.OnContactEnter(in Contact contact)
    {
        IsColliding = true;
        CollisionEntered?.Invoke(contact);
    }

    void IContactListener.OnContactStay(in Contact contact)
    {
        IsColliding = true;
        CollisionStayed?.Invoke(contact);
    }

    void IContactListener.OnContactExit(in Contact contact)
    {
        IsColliding = false;
        CollisionExited?.Invoke(contact);
    }
}
