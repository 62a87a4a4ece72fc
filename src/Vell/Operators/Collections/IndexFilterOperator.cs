namespace Vell;

/// <summary>Shows the item of a collection at an index, and no value when there is none.</summary>
public abstract class IndexFilterOperator<T> : VariableOperator<T>
{
    /// <summary>Counted from 0.</summary>
    public ConstantBindingInfo<int> index = new();

    /// <summary>The items to choose from.</summary>
    public BindingInfo collection = BindingInfo.Collection<T>();

    VariableBinding<int> indexBinding = null!;
    CollectionBinding<T> collectionBinding = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        indexBinding = RegisterVariable<int>(index).OnChanged(_ => Refresh()).OnCleared(Refresh).GetBinding();
        collectionBinding = RegisterCollection<T>(collection).OnChanged(Refresh).GetBinding();
    }

    void Refresh()
    {
        var items = collectionBinding.Property;
        var at = indexBinding.GetValueOrDefault(-1);
        if (at >= 0 && at < items.Count)
            exposedVariable.Value = items[at];
        else if (exposedVariable.HasValue)
            exposedVariable.Clear();
    }
}

public sealed class IntIndexFilterOperator : IndexFilterOperator<int>;
