using Dova.Engine;
using Dova.Engine.Rendering;
using Vell;

namespace Dova.UI.RewardRenderScene;

/// <summary>What stands on the stage for rewards, and the picture that is taken of it.</summary>
public sealed class RewardRenderSceneViewModel : ViewModel, IDisposable
{
    public ObservableVariable<SceneObject> RenderObjectTemplate { get; } = new();

    public ObservableVariable<IViewModel> RenderObjectViewModel { get; } = new();

    public RenderTexture Picture { get; } = new(1200, 760);

    public void Dispose() => Picture.Dispose();

    protected override void OnDisable() => RenderObjectTemplate.Clear();
}
