using Dova.Engine;

namespace Vell;

/// <summary>Tells which input brought a value.</summary>
public delegate void BindingListEventHandler<T>(int index, T newValue);

/// <summary>Binds a list of variables and keeps the latest value of each.</summary>
public class BindingList<T>
{
    readonly BindingTracker bindingTracker;
    readonly List<T> values = [];

    /// <summary>One binding for each description that the list holds now.</summary>
    public BindingList(Component context, BindingInfoList infoList) : this(new BindingTracker(context), infoList) { }

    /// <summary>The inputs are bound and unbound with the tracker's other bindings.</summary>
    internal BindingList(BindingTracker bindingTracker, BindingInfoList infoList)
    {
        this.bindingTracker = bindingTracker;
        foreach (var info in infoList.BindingInfos)
        {
            var index = values.Count;
            values.Add(default!);
            bindingTracker.RegisterVariable<T>(info).OnChanged(value =>
            {
                values[index] = value;
                OnVariableChanged(index, value);
            });
        }
    }

    /// <summary>After the value was stored in <see cref="Values"/>.</summary>
    public event BindingListEventHandler<T>? VariableChanged;

    /// <summary>The live list; a value outlasts the unbinding.</summary>
    public IReadOnlyList<T> Values => values;

    /// <summary>Inputs that hold a value tell of it at once, in order.</summary>
    public void Bind() => bindingTracker.Bind();

    /// <summary>Raises nothing.</summary>
    public void Unbind() => bindingTracker.Unbind();

    protected virtual void OnVariableChanged(int index, T newValue) => VariableChanged?.Invoke(index, newValue);
}
