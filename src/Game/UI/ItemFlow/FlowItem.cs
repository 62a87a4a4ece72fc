/*
 * Keeps a pooled icon whose template is built in code. Register files the builder under Path
 * before the first scene, and Template looks it up there; ItemFlowAnimation takes copies from the
 * pool, and OnFlowComplete hands them back.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using EasyPooling;

namespace Dova.UI.ItemFlow;

/// <summary>One flying icon.</summary>
public sealed class FlowItem : PoolableBehaviour
{
    const string Path = "UI/FlowItem";
    const float Size = 84;

    public Image image = null!;

    public static FlowItem Template => Assets.Require<FlowItem>(Path);

    public void Initialize(Sprite sprite) => image.Sprite = sprite;

    public void OnFlowComplete() => PoolingSystem.PushToMainSceneRoot(this);

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register() => Templates.Register(Path, () =>
        Elements.Picture(null, Size, Size).Named("Flying item").Get(out Image icon).With<FlowItem>(item => item.image = icon));
}
