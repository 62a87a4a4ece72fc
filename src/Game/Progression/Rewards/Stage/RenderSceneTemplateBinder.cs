using System.Linq.Expressions;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.EntryPoint;
using Dova.UI.Rewards;
using Vell;

namespace Dova.UI.RewardRenderScene;

/// <summary>Puts a reward on the stage, and shows the picture of that. Its window must carry <see cref="ShowsRewardStage"/>.</summary>
[Companion(typeof(RawImage))]
public sealed class RenderSceneTemplateBinder : ComponentBinder
{
    const float Aspect = 1200 / 760f;

    public BindingInfo previewTemplate = BindingInfo.Variable<SceneObject>();
    public BindingInfo previewViewModel = BindingInfo.Variable<IViewModel>();

    /// <summary>Builds the object anew also when its template is the same as before.</summary>
    public bool forceUpdate = true;

    RewardRenderSceneViewModel stage = null!;

    public static Element Build<T>(Model<T> reward, float height) where T : PreviewContentViewModel =>
        Build(reward, m => m.PreviewTemplate, m => m.PreviewViewModel, height);

    public static Element Build<T>(Model<T> model, Expression<Func<T, object?>> template, Expression<Func<T, object?>> viewModel, float height)
        where T : class, IViewModel =>
        new Element("Stage").Size(height * Aspect, height).Wants(height * Aspect, height).With<RenderSceneTemplateBinder>(binder =>
        {
            model.Bind(binder.previewTemplate, template);
            model.Bind(binder.previewViewModel, viewModel);
        });

    protected override void OnCreate()
    {
        base.OnCreate();
        stage = ContainerProvider.Instance.Resolve<RewardRenderSceneViewModel>()!;
        GetComponent<RawImage>()!.Texture = stage.Picture;
        // First, so that a new object never meets the view model of the last one.
        RegisterVariable<IViewModel>(previewViewModel).OnChanged(model => stage.RenderObjectViewModel.Value = model);
        RegisterVariable<SceneObject>(previewTemplate).OnChanged(Show);
    }

    void Show(SceneObject template)
    {
        if (forceUpdate)
            stage.RenderObjectTemplate.SetValueForceNotification(template);
        else
            stage.RenderObjectTemplate.Value = template;
        // A new object hears only of view models that come after it.
        stage.RenderObjectViewModel.OnChanged();
    }
}
