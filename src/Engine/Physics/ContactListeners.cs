namespace Dova.Engine.Physics;

/// <summary>
/// A component that hears, after each simulation, what touched the colliders of its object or of the body on its object.
/// An end is told also when the other side was switched off or destroyed.
/// </summary>
public interface IContactListener
{
    /// <summary>The first step of a touch.</summary>
    void OnContactEnter(in Contact contact) { }

    /// <summary>Each further step, while neither side sleeps.</summary>
    void OnContactStay(in Contact contact) { }

    /// <summary>The report has no points.</summary>
    void OnContactExit(in Contact contact) { }
}

/// <summary>
/// A component that hears who enters and leaves: once for each pair of colliders of which one is a trigger and one belongs to a body.
/// </summary>
public interface ITriggerListener
{
    /// <summary>The two have begun to overlap.</summary>
    void OnTriggerEnter(Collider other) { }

    /// <summary>They have parted, or one was switched off.</summary>
    void OnTriggerExit(Collider other) { }
}
