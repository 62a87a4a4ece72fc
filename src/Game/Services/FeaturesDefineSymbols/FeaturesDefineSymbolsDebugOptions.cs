/*
 * Fills one list of toggles in two passes: Initialize adds the default symbols and registers the
 * list with the panel, then OnEntryPointLoading adds active symbols that the defaults lack. The
 * toggles keep no state of their own; they read and write the repository.
 */
using Dova.Debugging;
using Dova.Engine.Injection;
using Dova.EntryPoint;

namespace Dova.FeaturesDefineSymbols;

/// <summary>A toggle in the developers' panel for each feature that the game or its remote configuration names.</summary>
public sealed class FeaturesDefineSymbolsDebugOptions(FeaturesDefineSymbolsRepository repository)
    : IInitializable, IGameEntryPointLoadable, IDisposable
{
    const string Category = "Feature Symbols";

    readonly List<DebugOption> container = [];

    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public void Initialize()
    {
        foreach (var symbol in repository.DefaultDefineSymbols)
            AddSymbolOption(symbol.Symbol);
        DebugPanel.AddOptionContainer(container);
    }

    public Task OnEntryPointLoading()
    {
        // A null set counts as empty here.
        foreach (var symbol in repository.DefineSymbols ?? new HashSet<string>())
            AddSymbolOption(symbol);
        return Task.CompletedTask;
    }

    public void Dispose() => DebugPanel.RemoveOptionContainer(container);

    /// <summary>
    /// Empty names are skipped, and so are those already listed, so a symbol found in both passes
    /// gets one toggle.
    /// </summary>
    void AddSymbolOption(string? symbol)
    {
        if (!string.IsNullOrEmpty(symbol) && !container.Exists(option => option.Name == symbol))
            container.Add(new ToggleOption(symbol, Category, () => repository.HasSymbol(symbol), isOn => repository.SetSymbolActive(symbol, isOn)));
    }
}
