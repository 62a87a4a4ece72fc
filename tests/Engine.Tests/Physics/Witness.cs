/*
 * Logs each touch callback as a word in Heard, which Story joins with spaces so that a test can
 * compare a whole sequence of events at once.
 */
using Dova.Engine.Physics;

namespace Dova.Engine.Tests.Physics;

/// <summary>Writes down what it hears of touches.</summary>
sealed class Witness : Component, IContactListener, ITriggerListener
{
    [NotAuthored] public readonly List<string> Heard = [];
    [NotAuthored] public Contact Last;
    [NotAuthored] public Collider? LastVisitor;
    [NotAuthored] public Action<Contact>? Entered;

    public string Story => string.Join(" ", Heard);

    public void OnContactEnter(in Contact contact)
    {
        Heard.Add("enter");
        Last = contact;
        Entered?.Invoke(contact);
    }

    public void OnContactStay(in Contact contact)
    {
        // Repeated stays are written once, so enter, stay, stay, exit reads "enter stay exit".
        // Some entry must come first, because Heard[^1] throws on an empty list.
        if (Heard[^1] != "stay")
            Heard.Add("stay");
        Last = contact;
    }

    public void OnContactExit(in Contact contact)
    {
        Heard.Add("exit");
        Last = contact;
    }

    public void OnTriggerEnter(Collider other) => Heard.Add("in");

    public void OnTriggerExit(Collider other)
    {
        Heard.Add("out");
        LastVisitor = other;
    }
}
