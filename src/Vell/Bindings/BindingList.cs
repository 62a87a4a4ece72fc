using Dova.Engine;

namespace Vell;

public delegate void BindingListEventHandler<T>(int index, T newValue);

/// <summary>Binds a list of variables and keeps the latest value of each.</summary>
public class BindingList<T>
{
    readonly List<VariableBinding<T>> bindingList = [];
    readonly List<T> values = [];

    public BindingList(Component context, BindingInfoList infoList)
    {
        foreach (var info in infoList.BindingInfos)
        {
            var index = bindingList.Count;
            var binding = new VariableBinding<T>(info, context);
            binding.Property.Changed += value =>
            {
                values[index] = value;
                OnVariableChanged(index, value);
            };
            bindingList.Add(binding);
            values.Add(binding.Property.GetValue(default!));
        }
    }

    public event BindingListEventHandler<T>? VariableChanged;

    /// <summary>The live list; a value outlasts the unbinding.</summary>
    public IReadOnlyList<T> Values => values;

    public void Bind()
    {
        foreach (var binding in bindingList)
            binding.Bind();
    }

    public void Unbind()
    {
        foreach (var binding in bindingList)
            binding.Unbind();
    }

    protected virtual void OnVariableChanged(int index, T newValue) => VariableChanged?.Invoke(index, newValue);
}
