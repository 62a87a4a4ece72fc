namespace Dova.Engine.Injection;

/// <summary>
/// The callbacks of all live scopes: scopes in the order in which they were built, services in registration order.
/// A scope calls only its own registrations, and never ticks before it has started.
/// </summary>
static class ScopeLoop
{
    static readonly Queue<ScopeCallbacks> Waiting = new();
    static ScopeCallbacks[] running = []; // replaced, never changed: a callback may build or end scopes during a walk

    public static void Run(ScopePhase phase)
    {
        if (phase != ScopePhase.Start)
        {
            foreach (var scope in running)
                scope.Run(phase);
            return;
        }

        // A start callback may build further scopes: they start in the same frame.
        while (Waiting.TryDequeue(out var scope))
        {
            if (scope.HasEnded)
                continue;
            running = [.. running, scope];
            scope.Run(ScopePhase.Start);
        }
    }

    public static void Add(ScopeCallbacks scope) => Waiting.Enqueue(scope);

    public static void Remove(ScopeCallbacks scope) => running = Array.FindAll(running, other => other != scope);

    public static void Reset()
    {
        Waiting.Clear();
        running = [];
    }
}
