namespace Vell;

/// <summary>Either view model is null where there was or is none.</summary>
public delegate void ViewModelChangeEventHandler<T>(IViewModelProvider<T> source, T? lastViewModel, T? newViewModel)
    where T : class, IViewModel;

/// <summary>Holds a view model that may be replaced.</summary>
public interface IViewModelProvider<T> where T : class, IViewModel
{
    /// <summary>After another view model was stored and enabled.</summary>
    event ViewModelChangeEventHandler<T>? ViewModelChanged;

    /// <summary>Null until somebody hands one over.</summary>
    T? ViewModel { get; }
}

/// <summary>A component that supplies the view model of a view-model component.</summary>
public interface IViewModelInjector
{
    /// <summary>The type of view model that it supplies.</summary>
    Type? InjectionType { get; }

    /// <summary>The component that gets it.</summary>
    ViewModelComponent? Target { get; }
}
