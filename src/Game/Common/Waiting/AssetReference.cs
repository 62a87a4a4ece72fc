using Dova.Engine;

namespace Dova.ResourcesManagement;

/// <summary>Names an asset by its path, and may hold it already.</summary>
public sealed class AssetReference
{
    public string Key = "";

    [NotAuthored] public object? Asset;
}

/// <summary>One user's load of an asset. The asset itself is shared and stays: releasing ends only a load that is under way.</summary>
public sealed class AssetHandle<T>(string key) where T : class
{
    readonly CancellationTokenSource released = new();

    public bool IsValid => !released.IsCancellationRequested;

    public T? Load() => Assets.Load<T>(key);

    public Task<T?> LoadAsync() => Assets.LoadAsync<T>(key, released.Token);

    public void Release() => released.Cancel();
}

public static class AssetKeyUtilities
{
    public static void Release<T>(AssetHandle<T>? handle) where T : class
    {
        if (handle is { IsValid: true })
            handle.Release();
    }
}
