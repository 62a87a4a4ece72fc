using Dova.Engine;

namespace Dova.FeaturesDefineSymbols;

/// <summary>Every feature that can be switched, and whether it starts switched on.</summary>
public sealed class FeaturesDefineSymbolsConfig : Asset
{
    public DefineSymbol[] DefaultDefineSymbols = [];
}

public sealed class DefineSymbol
{
    public string Symbol = "";
    public bool IsActive = true;
}
