using Dova.Engine;
using Panto;
using Vell;

namespace Dova.UI;

/// <summary>Makes views from the templates that are named after them.</summary>
public interface IViewFactory
{
    /// <summary>Null when there is no template.</summary>
    T? Create<T>() where T : Component, IView;

    /// <summary>The view with a new view model.</summary>
    T? Create<T, V>() where T : Component, IView where V : IViewModel, new();
}
