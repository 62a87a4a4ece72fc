/*
 * Keeps four sorted lists, one for pending starts and one for each kind of update, and fills them
 * from the hooks that a component's type has. Each of the three passes first runs the pending
 * starts and then walks a snapshot of its own list, so hooks may add and remove components
 * meanwhile. An exception from a hook is logged with its component, and the walk goes on with the
 * next one.
 */
namespace Dova.Engine;

/// <summary>The components with update hooks, by execution order and then in the order in which they came alive.</summary>
static class Updates
{
    static readonly CallList Starts = new();
    static readonly CallList Fixed = new();
    static readonly CallList Frame = new();
    static readonly CallList Late = new();

    public static void Reset()
    {
        Starts.Clear();
        Fixed.Clear();
        Frame.Clear();
        Late.Clear();
    }

    public static void Add(Component component)
    {
        var type = ComponentType.Of(component.GetType());
        // A component that comes back after its start gets no second one. Without a start hook it
        // counts as started at once, because IsReady would otherwise hold back its updates.
        if (!component.IsStarted)
        {
            if (type.HasStart)
                Starts.Add(component, type.Order);
            else
                component.IsStarted = true;
        }
        if (type.HasFixedUpdate)
            Fixed.Add(component, type.Order);
        if (type.HasUpdate)
            Frame.Add(component, type.Order);
        if (type.HasLateUpdate)
            Late.Add(component, type.Order);
    }

    public static void Remove(Component component)
    {
        var type = ComponentType.Of(component.GetType());
        // A started component has already left this list. The lookup goes by order and AliveOrder,
        // so AliveOrder must still be what it was at Add.
        if (!component.IsStarted)
            Starts.Remove(component, type.Order);
        if (type.HasFixedUpdate)
            Fixed.Remove(component, type.Order);
        if (type.HasUpdate)
            Frame.Remove(component, type.Order);
        if (type.HasLateUpdate)
            Late.Remove(component, type.Order);
    }

    public static void RunFixedUpdates()
    {
        RunStarts();
        foreach (var component in Fixed.Snapshot())
            if (IsReady(component))
                try
                {
                    component.OnFixedUpdate();
                }
                catch (Exception e)
                {
                    Log.Exception(e, component);
                }
    }

    public static void RunUpdates()
    {
        RunStarts();
        foreach (var component in Frame.Snapshot())
            if (IsReady(component))
                try
                {
                    component.OnUpdate();
                }
                catch (Exception e)
                {
                    Log.Exception(e, component);
                }
    }

    public static void RunLateUpdates()
    {
        RunStarts();
        foreach (var component in Late.Snapshot())
            if (IsReady(component))
                try
                {
                    component.OnLateUpdate();
                }
                catch (Exception e)
                {
                    Log.Exception(e, component);
                }
    }

    /// <summary>
    /// Asked right before each call, since an earlier hook in the same walk may have switched the
    /// component off or doomed it. It also holds back one that was added by a start hook in this
    /// pass and still awaits its own start.
    /// </summary>
    static bool IsReady(Component component) =>
        component.IsActiveAndEnabled && component.IsStarted && component.Life == LifeState.Alive;

    static void RunStarts()
    {
        if (Starts.Count == 0)
            return;
        // What a start hook adds is not in this snapshot and gets its start in the next pass.
        foreach (var component in Starts.Snapshot())
        {
            if (!component.IsActiveAndEnabled || component.Life != LifeState.Alive || component.IsStarted)
                continue;
            // Taken off the list and marked before the hook runs, so a start that throws is not
            // repeated.
            Starts.Remove(component, ComponentType.Of(component.GetType()).Order);
            component.IsStarted = true;
            try
            {
                component.OnStart();
            }
            catch (Exception e)
            {
                Log.Exception(e, component);
            }
        }
    }

    /// <summary>A sorted list whose running walk never sees its changes.</summary>
    sealed class CallList
    {
        readonly List<(int Order, long Alive, Component Component)> sorted = [];
        Component[] calls = [];
        int count;
        bool isStale;

        public int Count => sorted.Count;

        public void Clear()
        {
            sorted.Clear();
            isStale = true;
        }

        public void Add(Component component, int order)
        {
            var at = Find(order, component.AliveOrder);
            sorted.Insert(at, (order, component.AliveOrder, component));
            isStale = true;
        }

        public void Remove(Component component, int order)
        {
            var at = Find(order, component.AliveOrder);
            // Find gives a place even when the component is absent; this check then makes the
            // removal do nothing.
            if (at >= sorted.Count || sorted[at].Component != component)
                return;
            sorted.RemoveAt(at);
            isStale = true;
        }

        /// <summary>
        /// Add and Remove touch only the sorted list, so a walk over the span stays undisturbed.
        /// The next call after a change may rewrite the same array, which ends the use of an older
        /// span.
        /// </summary>
        public ReadOnlySpan<Component> Snapshot()
        {
            if (isStale)
            {
                // A new array only when it must grow: a walk over the old one may still be running.
                if (calls.Length < sorted.Count)
                    calls = new Component[Math.Max(16, sorted.Count * 2)];
                for (var i = 0; i < sorted.Count; i++)
                    calls[i] = sorted[i].Component;
                // Drops references to components that have left: going from 5 to 3 clears slots 3
                // and 4.
                if (count > sorted.Count)
                    Array.Clear(calls, sorted.Count, count - sorted.Count);
                count = sorted.Count;
                isStale = false;
            }
            return calls.AsSpan(0, count);
        }

        /// <summary>
        /// Binary search for the first entry that does not come before the key, or the end of the
        /// list. With (0, 5), (0, 9) and (100, 2), the key (0, 9) gives 1 and (0, 12) gives 2,
        /// ahead of the higher order.
        /// </summary>
        int Find(int order, long alive)
        {
            int low = 0, high = sorted.Count;
            while (low < high)
            {
                var middle = (low + high) / 2;
                var (otherOrder, otherAlive, _) = sorted[middle];
                if (otherOrder < order || otherOrder == order && otherAlive < alive)
                    low = middle + 1;
                else
                    high = middle;
            }
            return low;
        }
    }
}
