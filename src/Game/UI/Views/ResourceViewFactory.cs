using Dova.Ads;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Panto;
using Vell;

namespace Dova.UI;

/// <summary>
/// Puts the views under the main canvas and gives them and their view models the services of the game. All keep clear of the banner.
/// </summary>
public sealed class ResourceViewFactory(string resourcesPath, IResolver resolver, Transform root) : IViewFactory
{
    public T? Create<T>() where T : Component, IView
    {
        if (Templates.Find($"{resourcesPath}/{typeof(T).Name}") is not { } template)
            return null;
        if (template.GetComponent<IView>() is not T view)
            throw new InvalidOperationException($"The template '{template.Name}' holds no {typeof(T).Name}.");
        var made = resolver.Instantiate(view, root.Owner);
        foreach (var area in made.Owner.GetComponentsInChildren<SafeArea>(includeInactive: true))
            area.Owner.AddComponent<BottomAdBannerMarginsProvider>().SetLayoutGroup(area);
        return made;
    }

    public T? Create<T, V>() where T : Component, IView where V : IViewModel, new()
    {
        var view = Create<T>();
        if (view == null)
            return null;
        var viewModel = new V();
        resolver.Inject(viewModel);
        view.SetViewModel(viewModel);
        return view;
    }
}
