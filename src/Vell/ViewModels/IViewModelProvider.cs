namespace Vell;

public delegate void ViewModelChangeEventHandler<T>(IViewModelProvider<T> source, T? lastViewModel, T? newViewModel)
    where T : class, IViewModel;

/// <summary>Holds a view model that may be replaced.</summary>
public interface IViewModelProvider<T> where T : class, IViewModel
{
    event ViewModelChangeEventHandler<T>? ViewModelChanged;

    T? ViewModel { get; }
}

/// <summary>A component that supplies the view model of a view-model component.</summary>
public interface IViewModelInjector
{
    Type? InjectionType { get; }

    ViewModelComponent? Target { get; }
}
