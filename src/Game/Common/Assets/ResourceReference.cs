using Dova.Engine;

namespace Dova.ResourcesManagement;

/// <summary>A resource reference of whatever type.</summary>
public interface IResourceReference
{
    object? Load();
}

/// <summary>An asset that is loaded when it is needed. Nothing is kept here.</summary>
public sealed class ResourceReference<T> : IResourceReference where T : class
{
    public string? resourcePath;

    /// <summary>Null without a path, and when nothing is there.</summary>
    public T? Load() => string.IsNullOrEmpty(resourcePath) ? null : Assets.Load<T>(resourcePath);

    object? IResourceReference.Load() => Load();

    public Task<T?> LoadAsync() => string.IsNullOrEmpty(resourcePath) ? Task.FromResult<T?>(null) : Assets.LoadAsync<T>(resourcePath);

    /// <summary>In the next frame, or at once as a task that is already over.</summary>
    public async Task<T?> Load(bool async) => async ? await LoadAsync() : Load();
}
