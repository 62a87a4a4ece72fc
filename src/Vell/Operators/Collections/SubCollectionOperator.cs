/*
 * Copies a window of the bound collection into a collection of its own, which the view model
 * exposes. A change of the items, the start or the count leads to Refresh. It keeps no state
 * between calls but builds the window anew from the current values.
 */
using Vell.Pooling;

namespace Vell;

/// <summary>Shows a stretch of a collection.</summary>
public abstract class SubCollectionOperator<T> : Operator
{
    /// <summary>The whole collection.</summary>
    public BindingInfo collection = BindingInfo.Collection<T>();

    /// <summary>How many items to leave out at the beginning.</summary>
    public ConstantBindingInfo<int> startAt = new();

    /// <summary>How many items to show; none unless set.</summary>
    public ConstantBindingInfo<int> count = new();

    readonly ObservableCollection<T> exposedVariable = [];
    CollectionBinding<T> collectionBinding = null!;
    VariableBinding<int> startAtBinding = null!;
    VariableBinding<int> countBinding = null!;

    protected override Type GetInjectionType() => typeof(OperatorCollectionViewModel<T>);

    protected override void OnCreate()
    {
        base.OnCreate();
        ViewModel = new OperatorCollectionViewModel<T>(exposedVariable);
        collectionBinding = RegisterCollection<T>(collection).OnChanged(Refresh).GetBinding();
        startAtBinding = RegisterVariable<int>(startAt).OnChanged(_ => Refresh()).GetBinding();
        countBinding = RegisterVariable<int>(count).OnChanged(_ => Refresh()).GetBinding();
    }

    void Refresh()
    {
        var items = collectionBinding.Property;
        using var window = PooledList<T>.Get();
        // The window's own size is the limit, not an end index. From 4 items, start 2 and count 3
        // give items 2 and 3. Start -1 counts as 0 and costs no items; a count of 0 or less gives
        // an empty window.
        for (var i = Math.Max(0, startAtBinding.Property.Value); i < items.Count && window.Count < countBinding.Property.Value; i++)
            window.Add(items[i]);
        exposedVariable.Set(window);
    }
}

public sealed class ObjectSubCollectionOperator : SubCollectionOperator<object>;
