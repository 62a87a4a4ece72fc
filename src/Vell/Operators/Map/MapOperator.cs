using Vell.Collections;

namespace Vell;

/// <summary>Looks values up in a table. What isn't there gives the fallback, a constant or a variable that is followed.</summary>
public abstract class MapOperator<TFrom, TTo> : ToOperator<TFrom, TTo> where TFrom : notnull
{
    /// <summary>What each known input gives.</summary>
    public SerializableDictionary<TFrom, TTo> mapper = new();

    /// <summary>What all other inputs give.</summary>
    public ConstantBindingInfo<TTo> fallback = new();

    VariableBinding<TTo> fallbackBinding = null!;

    protected override TTo Convert(TFrom value) => mapper.TryGetValue(value, out var mapped) ? mapped : fallbackBinding.Property.Value;

    protected override void OnCreate()
    {
        base.OnCreate();
        fallbackBinding = new VariableBinding<TTo>(fallback, this);
    }

    protected override void OnEnable()
    {
        // The fallback is in place before the first value asks for it, and isn't itself a reason to convert again.
        fallbackBinding.Bind();
        fallbackBinding.Property.Changed += HandleFallbackPropertyChange;
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        fallbackBinding.Property.Changed -= HandleFallbackPropertyChange;
        fallbackBinding.Unbind();
    }

    void HandleFallbackPropertyChange(TTo newValue) => (bindingProcessor as ToVariableBindingProcessor<TFrom, TTo>)?.Refresh();
}
