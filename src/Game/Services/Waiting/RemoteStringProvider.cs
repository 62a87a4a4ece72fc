using Dova.Engine;

namespace Dova.Remote;

/// <summary>A single text from outside.</summary>
public abstract class RemoteStringProvider : IRemoteDataSource<string?>
{
    public abstract string? DataSource { get; }

    public bool TryPullRemoteData(out string? data)
    {
        data = DataSource;
        Log.Info($"{GetType().Name} load: {data}");
        return !string.IsNullOrEmpty(data);
    }
}
