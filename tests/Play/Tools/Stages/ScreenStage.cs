/*
 * Puts the template of a view on a canvas above the running game and fills it from a sample
 * method. The constructor makes the game's own interface invisible and deaf to clicks. Open shows
 * one view and Close removes it; only the last view opened is remembered, so Close belongs before
 * the next Open.
 */
using System.Reflection;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.UI;
using Panto;
using Vell;

namespace Dova.Play;

/// <summary>Shows one view at a time in the state of a sample, over the running game and in place of the game's own interface.</summary>
sealed class ScreenStage
{
    /// <summary>Seconds until everything has come in and counted up.</summary>
    const float Settling = 2;

    readonly IResolver services;
    readonly SceneObject root;
    readonly SceneObject shade;
    SceneObject? shown;

    public ScreenStage(TestGame game)
    {
        services = game.Resolve<IResolver>();
        var own = game.Resolve<UIFrame>().Owner.GetComponentInChildren<Canvas>()!.Owner.AddComponent<CanvasGroup>();
        (own.Alpha, own.BlocksRaycasts, own.Interactable) = (0, false, false);
        root = Templates.Instantiate(Templates.Build(() => Elements.Root("Stage", order: 50)[Elements.Block(Color.Black.WithAlpha(0.7f))]));
        // Not in the level, which some screens switch off.
        Scenes.Move(root, Scenes.Persistent);
        shade = root.Children[0];
    }

    /// <summary>
    /// FlattenHierarchy adds the public and protected static samples of base classes, but not their
    /// private ones.
    /// </summary>
    public static MethodInfo[] SamplesOf(Type view) =>
        [.. view.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy)
            .Where(method => method.IsDefined(typeof(ViewSampleAttribute)))];

    /// <summary>
    /// A sample that returns something is called first, and its result is the model. A void sample
    /// gets a model from Make, and is called only when the view is bound and active, so that it can
    /// change both.
    /// </summary>
    public SceneObject Open(Type type, MethodInfo sample)
    {
        shown = services.Instantiate(Templates.Find(ViewTemplateAttribute.PathOf(type))!, root, copy => copy.SetActive(false));
        shown.SetActive(false);
        var view = shown.GetComponent<IView>();
        shade.SetActive(view is IWindow { IsPopup: true });
        var modelType = shown.GetComponent<ViewModelComponent>()?.ExpectedType;
        var makesModel = sample.ReturnType != typeof(void);
        var model = (IViewModel?)(makesModel ? Call(sample, null) : Make(modelType));
        view?.SetViewModel(model);
        // The results are dropped, not awaited: the frames that a transition needs only come with
        // TestGame.Run below.
        _ = view?.Hide(Transition.Null);
        _ = view?.Show();
        shown.SetActive(true);
        if (!makesModel)
            Call(sample, model);
        TestGame.Run(Settling);
        return shown;
    }

    public void Close()
    {
        shown?.Destroy();
        FrameLoop.RunFrames(1, TestGame.Frame);
    }

    /// <summary>
    /// Each parameter is matched by type: first the model, then the view, then a service of the
    /// game. A null model matches nothing and falls through.
    /// </summary>
    object? Call(MethodInfo sample, object? model) => sample.Invoke(null, [.. sample.GetParameters()
        .Select(parameter => new[] { model, shown!.GetComponent<IView>() }.FirstOrDefault(parameter.ParameterType.IsInstanceOfType) ?? Service(parameter))]);

    object? Service(ParameterInfo parameter) => services.TryResolve(parameter.ParameterType, out var service)
        ? service
        : throw new InvalidOperationException($"The game has no {parameter.ParameterType.Name}: let the sample return its view model.");

    object? Make(Type? type)
    {
        // Takes the constructor with the fewest parameters. A view without a model type, or a type
        // without public constructors, gets null.
        if (type?.GetConstructors().MinBy(constructor => constructor.GetParameters().Length) is not { } constructor)
            return null;
        var model = constructor.Invoke([.. constructor.GetParameters().Select(parameter => Service(parameter))]);
        services.Inject(model);
        return model;
    }
}
