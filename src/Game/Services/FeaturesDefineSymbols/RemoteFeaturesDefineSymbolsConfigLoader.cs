using Brimlo;
using Dova.Remote;

namespace Dova.FeaturesDefineSymbols;

/// <summary>The section lists every feature that is on; all others are off.</summary>
public sealed class RemoteFeaturesDefineSymbolsConfigLoader(FeaturesDefineSymbolsRepository repository) : RemoteConfigLoader<string[]>
{
    public override string? DataSource => Zalbo.gameConfig.FeaturesDefineSymbols;

    protected override string[] GetDefaultConfig() => [.. repository.DefineSymbols ?? new HashSet<string>()];

    protected override void LoadRemoteData(string[] remoteData) => repository.SetSymbols(remoteData);
}
