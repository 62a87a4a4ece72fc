/*
 * Holds the set of active feature symbols, which starts with the defaults marked active.
 * SetSymbols replaces it whole, SetSymbolActive goes through SetSymbols with an altered copy, and
 * HasSymbol answers from whatever set is in place.
 */
namespace Dova.FeaturesDefineSymbols;

/// <summary>The features that are switched on. Every change puts a new set in place; one that was handed out never changes.</summary>
public sealed class FeaturesDefineSymbolsRepository
{
    readonly FeaturesDefineSymbolsConfig config;

    public FeaturesDefineSymbolsRepository(FeaturesDefineSymbolsConfig config)
    {
        this.config = config;
        SetSymbols(config.DefaultDefineSymbols.Where(symbol => symbol.IsActive).Select(symbol => symbol.Symbol));
    }

    public IReadOnlySet<string>? DefineSymbols { get; private set; }

    public IReadOnlyList<DefineSymbol> DefaultDefineSymbols => config.DefaultDefineSymbols;

    /// <summary>
    /// Null stays null, and HasSymbol then answers false for every symbol.
    /// </summary>
    public void SetSymbols(IEnumerable<string>? symbols) => DefineSymbols = symbols == null ? null : new HashSet<string>(symbols);

    public void SetSymbolActive(string symbol, bool isActive)
    {
        // Copied first, because a reader may still hold the present set. From null the copy starts
        // empty.
        var symbols = new HashSet<string>(DefineSymbols ?? new HashSet<string>());
        if (isActive)
            symbols.Add(symbol);
        else
            symbols.Remove(symbol);
        SetSymbols(symbols);
    }

    public bool HasSymbol(string? restrictionSymbol) =>
        !string.IsNullOrEmpty(restrictionSymbol) && DefineSymbols != null && DefineSymbols.Contains(restrictionSymbol);
}
