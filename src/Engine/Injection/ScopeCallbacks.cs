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

/// <summary>The callbacks of one scope.</summary>
sealed class ScopeCallbacks
{
    static readonly Dictionary<Type, (ScopePhase Phase, Func<object, Action> Bind)> Kinds = new()
    {
        [typeof(IInitializable)] = (ScopePhase.Initialize, o => ((IInitializable)o).Initialize),
        [typeof(IStartable)] = (ScopePhase.Start, o => ((IStartable)o).Start),
        [typeof(IFixedTickable)] = (ScopePhase.FixedTick, o => ((IFixedTickable)o).FixedTick),
        [typeof(IPostFixedTickable)] = (ScopePhase.PostFixedTick, o => ((IPostFixedTickable)o).PostFixedTick),
        [typeof(ITickable)] = (ScopePhase.Tick, o => ((ITickable)o).Tick),
        [typeof(IPostTickable)] = (ScopePhase.PostTick, o => ((IPostTickable)o).PostTick),
        [typeof(ILateTickable)] = (ScopePhase.LateTick, o => ((ILateTickable)o).LateTick),
        [typeof(IPostLateTickable)] = (ScopePhase.PostLateTick, o => ((IPostLateTickable)o).PostLateTick),
    };

    readonly List<Action>?[] phases = new List<Action>?[8];

    public bool HasEnded { get; private set; }

    public static bool IsCallback(Type service) => Kinds.ContainsKey(service);

    public void Add(Registration registration, object instance)
    {
        foreach (var service in registration.Services)
            if (Kinds.TryGetValue(service, out var kind))
                (phases[(int)kind.Phase] ??= []).Add(kind.Bind(instance));
    }

    public void Run(ScopePhase phase)
    {
        if (phases[(int)phase] is not { } calls)
            return;
        if (phase <= ScopePhase.Start)
            phases[(int)phase] = null; // these run once
        foreach (var call in calls)
        {
            if (HasEnded) // an earlier callback ended this scope
                return;
            try
            {
                call();
            }
            catch (Exception e)
            {
                Log.Exception(e, call.Target);
            }
        }
    }

    public void End()
    {
        HasEnded = true;
        ScopeLoop.Remove(this);
    }
}
