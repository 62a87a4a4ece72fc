namespace Vell;

/// <summary>Fills a text with any number of bound values. Without a text, or with a faulty one, the last result stays.</summary>
public sealed class StringFormatOperator : VariableOperator<string>
{
    /// <summary>Such as "{0} / {1}".</summary>
    public ConstantBindingInfo<string> format = new();

    /// <summary>Variables of any type, in the order of their numbers in the format.</summary>
    public BindingInfoList parameters = new(typeof(IReadOnlyObservableVariable<object>));

    readonly FormatGuard guard = new();
    VariableBinding<string> formatBinding = null!;
    BindingList<object?> parametersBindingList = null!;
    object?[] arguments = [];

    protected override void OnCreate()
    {
        base.OnCreate();
        // Bound last, the format makes one text of all parameters and none of half of them.
        parametersBindingList = RegisterList<object?>(parameters);
        parametersBindingList.VariableChanged += (_, _) => RefreshExposedValue();
        formatBinding = RegisterVariable<string>(format).OnChanged(_ => RefreshExposedValue()).GetBinding();
        arguments = new object?[parametersBindingList.Values.Count];
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        exposedVariable.Clear();
    }

    void RefreshExposedValue()
    {
        if (!formatBinding.IsBound || string.IsNullOrEmpty(formatBinding.Property.Value))
            return;
        for (var i = 0; i < arguments.Length; i++)
            arguments[i] = parametersBindingList.Values[i];
        if (guard.Format(formatBinding.Property.Value, this, arguments) is { } text)
            exposedVariable.Value = text;
    }
}
