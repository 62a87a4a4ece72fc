namespace Dova.EntryPoint;

/// <summary>A service with work in the start-up. Those of one stage are awaited one after another, in their order of registration.</summary>
public interface IGameEntryPointLoadable
{
    /// <summary>Not read: the order of registration decides.</summary>
    int Priority => 0;

    EntryPointLoadStage Stage { get; }

    Task OnEntryPointLoading();
}
