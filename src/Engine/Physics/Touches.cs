/*
 * Collects a step's touches in a report and compares them with the pairs remembered from the step
 * before. Begin empties the report, Add and AddPoint fill it during the step, and Tell then works
 * out the changes and calls the listeners. Compare finishes the list of changes before the first
 * listener runs. The remembered pairs outlive Begin; only Clear forgets them, and it tells nobody
 * that they ended.
 */
namespace Dova.Engine.Physics;

/// <summary>
/// Finds from the touches of each step which pairs of colliders began, went on and ended touching, and tells the components on
/// both sides. Pairs go in the order in which their colliders were made.
/// </summary>
sealed class Touches
{
    readonly TouchReport report = new();
    readonly List<IContactListener> contactListeners = new(capacity: 8);
    readonly List<ITriggerListener> triggerListeners = new(capacity: 8);
    readonly List<Change> changes = new(capacity: 128);
    /// <summary>
    /// Both lists stay sorted by key, which Compare relies on. They swap roles in each step, so
    /// their storage is used again.
    /// </summary>
    List<Pair> pairs = new(capacity: 128);
    List<Pair> oldPairs = new(capacity: 128);

    enum Kind { Enter, Stay, Exit }

    public void Clear()
    {
        report.Clear();
        changes.Clear();
        pairs.Clear();
        oldPairs.Clear();
    }

    public void Begin() => report.Clear();

    public void Add(Collider a, Collider b, ulong shapeA = 0, ulong shapeB = 0) => report.Add(a, b, shapeA, shapeB);

    public void AddPoint(ContactPoint point) => report.AddPoint(point);

    public bool HasJust(Collider a, Collider b) => report.HasJust(a, b);

    public void Tell()
    {
        Compare();
        foreach (var change in changes)
            Tell(change);
    }

    /// <summary>
    /// Walks the sorted report and the sorted old pairs side by side. With old keys 1, 2, 4 and
    /// reported keys 2, 3, it misses 1, finds that 2 stays and 3 enters, and misses 4 at the end.
    /// </summary>
    void Compare()
    {
        report.Sort();
        (pairs, oldPairs) = (oldPairs, pairs);
        pairs.Clear();
        changes.Clear();
        var old = 0;
        for (var first = 0; first < report.Count;)
        {
            var line = report[first];
            var end = first + 1;
            // Several shapes of the same two colliders make several lines, which become one
            // change.
            while (end < report.Count && report[end].Pair == line.Pair)
                end++;
            while (old < oldPairs.Count && oldPairs[old].Key < line.Pair)
                Miss(oldPairs[old++]);
            var isKnown = old < oldPairs.Count && oldPairs[old].Key == line.Pair;
            // The count is the index that the pair gets in the next statement, so the change must
            // be added first.
            changes.Add(new Change(isKnown ? Kind.Stay : Kind.Enter, pairs.Count, first, end, line.A, line.B));
            pairs.Add(isKnown ? oldPairs[old++] : new Pair(line.Pair, line.A, line.B));
            first = end;
        }
        while (old < oldPairs.Count)
            Miss(oldPairs[old++]);
    }

    /// <summary>Sleeping pairs aren't looked at, nor those that wake or fall asleep in the step, so missing them says nothing.</summary>
    void Miss(in Pair pair)
    {
        // A resting pair is carried over without a change, so that it goes on as a stay after
        // waking instead of entering again.
        if (pair.A.IsPresent && pair.B.IsPresent && !pair.A.WasAwake && !pair.B.WasAwake)
            pairs.Add(pair);
        else if (pair.IsTold)
            changes.Add(new Change(Kind.Exit, -1, 0, 0, pair.A, pair.B));
    }

    void Tell(in Change change)
    {
        // An exit skips this check, so the end of a touch is told even when a collider is gone.
        if (change.Kind != Kind.Exit)
        {
            // Whoever heard of an earlier touch may have switched one of the two off.
            if (!change.A.IsPresent || !change.B.IsPresent)
                return;
            // Only pairs marked here get an exit later. Pair is a value, so the marked copy has to
            // be written back.
            if (change.Kind == Kind.Enter)
                pairs[change.Pair] = pairs[change.Pair] with { IsTold = true };
        }
        Tell(change, change.A, change.B, isSecond: false);
        Tell(change, change.B, change.A, isSecond: true);
    }

    void Tell(in Change change, Collider receiver, Collider other, bool isSecond)
    {
        if (receiver.IsTrigger || other.IsTrigger)
            TellTrigger(change.Kind, receiver, other);
        else
            TellContact(change.Kind, receiver, new Contact(report, change.First, change.End, receiver, other, isSecond));
    }

    void TellContact(Kind kind, Collider receiver, in Contact contact)
    {
        Collect(receiver, contactListeners);
        // Whether a listener is active is asked right before its call, since an earlier one may
        // have switched it off. An exception is logged and the rest are still told.
        foreach (var listener in contactListeners)
            if (((Component)listener).IsActiveAndEnabled)
                try
                {
                    if (kind == Kind.Enter)
                        listener.OnContactEnter(contact);
                    else if (kind == Kind.Stay)
                        listener.OnContactStay(contact);
                    else
                        listener.OnContactExit(contact);
                }
                catch (Exception e)
                {
                    Log.Exception(e, listener);
                }
        contactListeners.Clear();
    }

    void TellTrigger(Kind kind, Collider receiver, Collider other)
    {
        // Triggers tell only of entering and leaving.
        if (kind == Kind.Stay)
            return;
        Collect(receiver, triggerListeners);
        foreach (var listener in triggerListeners)
            if (((Component)listener).IsActiveAndEnabled)
                try
                {
                    if (kind == Kind.Enter)
                        listener.OnTriggerEnter(other);
                    else
                        listener.OnTriggerExit(other);
                }
                catch (Exception e)
                {
                    Log.Exception(e, listener);
                }
        triggerListeners.Clear();
    }

    static void Collect<T>(Collider receiver, List<T> listeners) where T : class
    {
        receiver.Owner.GetComponents(listeners);
        // A collider may sit on an object below its body, and then the body's components are to
        // hear of the touch too.
        if (receiver.BodyObject != receiver.Owner)
            receiver.BodyObject.GetComponents(listeners);
    }

    readonly record struct Pair(ulong Key, Collider A, Collider B, bool IsTold = false);

    /// <summary>
    /// Pair is an index into the current pairs, or -1 for an exit, whose empty range also means
    /// that it has no points.
    /// </summary>
    readonly record struct Change(Kind Kind, int Pair, int First, int End, Collider A, Collider B);
}
