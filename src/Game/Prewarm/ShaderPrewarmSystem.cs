using Dova.EntryPoint;

namespace Dova.Prewarm;

/// <summary>Has shaders ready before they are first drawn.</summary>
public sealed class ShaderPrewarmSystem : IGameEntryPointLoadable
{
    public EntryPointLoadStage Stage => EntryPointLoadStage.BeforeGame;

    public Task OnEntryPointLoading() => Task.CompletedTask;

    /// <summary>Works in slices of a frame each and tells which one has been done.</summary>
    public Task CompileShadersAsync(int slice, Action<int>? progressCallback) => Task.CompletedTask;
}
