namespace Dova.Engine.Injection;

/// <summary>Once, when the scope has been built.</summary>
public interface IInitializable { void Initialize(); }

/// <summary>Once, at the start of the next frame.</summary>
public interface IStartable { void Start(); }

/// <summary>Each physics step, before the components' fixed updates.</summary>
public interface IFixedTickable { void FixedTick(); }

/// <summary>Each physics step, after the simulation.</summary>
public interface IPostFixedTickable { void PostFixedTick(); }

/// <summary>Each frame, before the components' updates.</summary>
public interface ITickable { void Tick(); }

/// <summary>Each frame, after the components' updates.</summary>
public interface IPostTickable { void PostTick(); }

/// <summary>Each frame, before the late updates.</summary>
public interface ILateTickable { void LateTick(); }

/// <summary>Each frame, after the late updates.</summary>
public interface IPostLateTickable { void PostLateTick(); }

/// <summary>The moments at which scopes call their services.</summary>
public enum ScopePhase { Initialize, Start, FixedTick, PostFixedTick, Tick, PostTick, LateTick, PostLateTick }
