/*
 * Sorts the callbacks of one scope's instances by phase and runs them in the order they were
 * added. Scope adds the instances, runs Initialize itself, then passes this object to ScopeLoop,
 * and calls End when it is disposed.
 */
namespace Dova.Engine.Injection;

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

    /// <summary>
    /// One slot per ScopePhase value, indexed by its number; a slot stays null until a callback
    /// needs it.
    /// </summary>
    readonly List<Action>?[] phases = new List<Action>?[8];

    public bool HasEnded { get; private set; }

    public static bool IsCallback(Type service) => Kinds.ContainsKey(service);

    public void Add(Registration registration, object instance)
    {
        // Only exposed services count: an instance that implements ITickable but isn't registered
        // as such gets no Tick.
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
            Log.Guard(call);
        }
    }

    public void End()
    {
        HasEnded = true;
        ScopeLoop.Remove(this);
        // Empties the slots but not the lists, so a Run that is under way can finish its loop step
        // and stop at HasEnded.
        Array.Clear(phases);
    }
}
