using Dova.Engine;

namespace Vell;

/// <summary>Connects a slot of a view to an observable of a view model.</summary>
public interface IBinding
{
    /// <summary>Whether an observable or a constant is behind the slot.</summary>
    bool IsBound { get; }

    /// <summary>Looks for the observable and passes on what it holds. Faults are logged, never thrown.</summary>
    void Bind();

    /// <summary>Lets go of the view model and empties what views follow.</summary>
    void Unbind();
}

/// <summary>
/// Finds the view model that a description points at, hands its property to the kind of binding, and does so again whenever the
/// view model is replaced. Bind and unbind in turn. Searches start at the component that owns the binding, and errors name it.
/// </summary>
public abstract class Binding(BindingInfo bindingInfo, Component viewModel) : IBinding
{
    ViewModelComponent? watched;
    ViewModelChangeEventHandler<IViewModel>? onViewModelChanged;
    int turn;

    public abstract bool IsBound { get; }

    /// <summary>The component that owns the binding.</summary>
    internal Component Context => viewModel;

    /// <summary>Names a component in messages: its object's path, "@" and its type.</summary>
    public static string GetViewModelPath(Component context) => $"{context.Owner.Path}@{context.GetType().GetPrettifiedName()}";

    /// <summary>Finds the property anew; without a component that serves the path it stays silent and unbound.</summary>
    public void Bind()
    {
        var mine = ++turn;
        if (watched != null)
            UnbindProperty();
        // Who heard of the old property's end may have replaced the view model once more or switched the view off.
        if (turn != mine)
            return;
        if (bindingInfo is ConstantBindingInfo { UseConstant: true })
        {
            BindConstant(bindingInfo);
            return;
        }
        if (bindingInfo.Path.Length > 0 && (bindingInfo.ForceDynamicBinding || bindingInfo.ViewModelContainer == null))
            bindingInfo.ViewModelContainer = ViewModelComponentTree.FindBindableComponent(bindingInfo.Path, GetBindingType(), viewModel);
        // First, so that a view that replaces the view model while it hears the first value is bound to the new one.
        Watch(bindingInfo.ViewModelContainer);
        if (watched?.ViewModel is not { } source)
            return;
        if (ViewModelComponentTree.Bind(bindingInfo.Path, watched) is { } property)
            BindProperty(property);
        else
            Log.Error($"Property \"{bindingInfo.Path}\" not found in {source.GetType().FullName} class.", viewModel);
    }

    /// <summary>Also stops watching for another view model.</summary>
    public void Unbind()
    {
        turn++;
        Watch(null);
        UnbindProperty();
    }

    /// <summary>The type of observable that this kind binds.</summary>
    protected abstract Type GetBindingType();

    protected abstract void BindProperty(object property);

    protected abstract void UnbindProperty();

    protected virtual void BindConstant(BindingInfo info) { }

    private protected void LogMismatch(object property) => Log.Error(
        $"Property type ({NameOf(property)}) cannot be bound as {GetBindingType().GetPrettifiedName()}", viewModel);

    private protected void LogDifference(object property) => Log.Error(
        $"Property type ({NameOf(property)}) different from expected type {GetBindingType().GetPrettifiedName()}", viewModel);

    static string NameOf(object property) => property.GetType().GetPrettifiedName();

    /// <summary>A view has hundreds of bindings on one component: they stay subscribed when only its view model changes.</summary>
    void Watch(ViewModelComponent? container)
    {
        if (watched == container)
            return;
        if (watched != null)
            watched.ViewModelChanged -= onViewModelChanged;
        if (container != null)
            container.ViewModelChanged += onViewModelChanged ??= OnViewModelChanged;
        watched = container;
    }

    void OnViewModelChanged(IViewModelProvider<IViewModel> source, IViewModel? last, IViewModel? current)
    {
        // Another subscriber may have switched the view off since the change: a view that is closed must not bind again.
        if (watched == source)
            Bind();
    }
}
