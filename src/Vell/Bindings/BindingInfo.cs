using Dova.Engine;

namespace Vell;

/// <summary>The four kinds of observables that can be bound.</summary>
public enum BindingType { Variable, Collection, Command, Event }

/// <summary>Where a slot of a view gets its observable from: a property of the view model that a component holds.</summary>
public class BindingInfo
{
    /// <summary>The kind of observable that the slot expects.</summary>
    public SerializableType type;

    /// <summary>
    /// Templates always name it. Without it the nearest component above that can serve is searched for at the first bind and kept.
    /// </summary>
    public ViewModelComponent? viewModelContainer;

    /// <summary>The name of one public property of the view model.</summary>
    public string path = "";

    /// <summary>Searches at every bind, even when a component is named.</summary>
    public bool forceDynamicBinding;

    /// <summary>Points at nothing yet.</summary>
    public BindingInfo(Type? expectedType) => type = new SerializableType(expectedType);

    /// <summary>The kind of observable that the slot expects.</summary>
    public Type? Type => type.Type;

    /// <summary>Null also when the component was destroyed.</summary>
    public ViewModelComponent? ViewModelContainer
    {
        get => viewModelContainer.OrNull();
        set => viewModelContainer = value;
    }

    public string Path => path;

    public bool ForceDynamicBinding => forceDynamicBinding;

    /// <summary>A slot for a variable; one of object takes values of any type.</summary>
    public static BindingInfo Variable<T>() => new(typeof(IReadOnlyObservableVariable<T>));

    /// <summary>A slot for a collection; one of object takes elements of any type.</summary>
    public static BindingInfo Collection<T>() => new(typeof(IReadOnlyObservableCollection<T>));

    /// <summary>A slot for a command without a value.</summary>
    public static BindingInfo Command() => new(typeof(IObservableCommand));

    /// <summary>A slot for a command that takes a value.</summary>
    public static BindingInfo Command<T>() => new(typeof(IObservableCommand<T>));

    /// <summary>A slot for an event without a value.</summary>
    public static BindingInfo Event() => new(typeof(IObservableEvent));

    /// <summary>A slot for an event that brings a value.</summary>
    public static BindingInfo Event<T>() => new(typeof(IObservableEvent<T>));

    /// <summary>Points the slot at a property of the component's view model.</summary>
    public void To(ViewModelComponent container, string property)
    {
        viewModelContainer = container;
        path = property;
    }
}

/// <summary>A description whose slot expects exactly that type of observable.</summary>
public sealed class BindingInfo<T>() : BindingInfo(typeof(T));

/// <summary>A description that may carry a fixed value in place of a view model.</summary>
public abstract class ConstantBindingInfo : BindingInfo
{
    /// <summary>The constant wins over a component and a path.</summary>
    public bool useConstant;

    protected ConstantBindingInfo(Type expectedType, bool useConstant) : base(expectedType) => this.useConstant = useConstant;

    public bool UseConstant => useConstant;
}

/// <inheritdoc/>
public sealed class ConstantBindingInfo<T> : ConstantBindingInfo
{
    /// <summary>What the slot holds while it uses its constant.</summary>
    public T constant = default!;

    /// <summary>Begins without using its constant.</summary>
    public ConstantBindingInfo() : base(typeof(IReadOnlyObservableVariable<T>), false) { }

    public ConstantBindingInfo(bool useConstant, T constantValue) : base(typeof(IReadOnlyObservableVariable<T>), useConstant) =>
        constant = constantValue;

    public T Constant
    {
        get => constant;
        set => constant = value;
    }
}

/// <summary>The descriptions of a view that takes any number of inputs of one kind.</summary>
public sealed class BindingInfoList
{
    /// <summary>The kind of observable that every input expects.</summary>
    public SerializableType type;

    /// <summary>The inputs in order; read once, when the view is created.</summary>
    public List<BindingInfo> bindingInfoList = [];

    public BindingInfoList(Type? elementType) => type = new SerializableType(elementType);

    /// <summary>The kind of observable that every input expects.</summary>
    public Type? Type => type.Type;

    public IReadOnlyList<BindingInfo> BindingInfos => bindingInfoList;

    /// <summary>Appends an input that points at nothing yet.</summary>
    public void AddElement() => bindingInfoList.Add(new BindingInfo(Type));

    /// <summary>Appends an input that takes a property of the component's view model.</summary>
    public void Add(ViewModelComponent container, string property)
    {
        AddElement();
        bindingInfoList[^1].To(container, property);
    }
}
