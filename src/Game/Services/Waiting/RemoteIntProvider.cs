using Dova.Engine;

namespace Dova.Remote;

/// <summary>A single number from outside.</summary>
public abstract class RemoteIntProvider : IRemoteDataSource<int>
{
    public abstract int DataSource { get; }

    public bool TryPullRemoteData(out int data)
    {
        data = DataSource;
        Log.Info($"{GetType().Name} load: {data}");
        return true;
    }
}
