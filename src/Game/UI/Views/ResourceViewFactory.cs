using Dova.Engine;
using Dova.Engine.Injection;
using Panto;
using Vell;

namespace Dova.UI;

/// <summary>Puts the views under the main canvas and gives them and their view models the services of the game.</summary>
public sealed class ResourceViewFactory(string resourcesPath, IResolver resolver, Transform root) : IViewFactory
{
    public T? Create<T>() where T : Component, IView
    {
        if (Templates.Find($"{resourcesPath}/{typeof(T).Name}") is not { } template)
            return null;
        if (template.GetComponent<IView>() is not T view)
            throw new InvalidOperationException($"The template '{template.Name}' holds no {typeof(T).Name}.");
        return resolver.Instantiate(view, root.Owner);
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
