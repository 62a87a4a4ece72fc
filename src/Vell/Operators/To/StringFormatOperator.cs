namespace Vell;

/// <summary>Fills a text with any number of bound values. Without a text, or with a faulty one, the last result stays.</summary>
public sealed class StringFormatOperator : ViewModelComponent, IViewModelInjector
{
    public ConstantBindingInfo<string> format = new();
    public BindingInfoList parameters = new(typeof(IReadOnlyObservableVariable<object>));

    readonly ObservableVariable<string> exposedProperty = new();
    readonly FormatGuard guard = new();
    VariableBinding<string> formatBinding = null!;
    BindingList<object?> parametersBindingList = null!;
    object?[] arguments = [];

    public override Type? ExpectedType => InjectionType;

    public Type InjectionType => typeof(OperatorVariableViewModel<string>);

    public ViewModelComponent Target => this;

    protected override void OnCreate()
    {
        base.OnCreate();
        ViewModel = new OperatorVariableViewModel<string>(exposedProperty);
        formatBinding = new VariableBinding<string>(format, this);
        formatBinding.Property.Changed += _ => RefreshExposedValue();
        parametersBindingList = new BindingList<object?>(this, parameters);
        parametersBindingList.VariableChanged += (_, _) => RefreshExposedValue();
        arguments = new object?[parametersBindingList.Values.Count];
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        formatBinding.Bind();
        parametersBindingList.Bind();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        formatBinding.Unbind();
        parametersBindingList.Unbind();
        exposedProperty.Clear();
    }

    void RefreshExposedValue()
    {
        if (!formatBinding.IsBound || string.IsNullOrEmpty(formatBinding.Property.Value))
            return;
        for (var i = 0; i < arguments.Length; i++)
            arguments[i] = parametersBindingList.Values[i];
        if (guard.Format(formatBinding.Property.Value, this, arguments) is { } text)
            exposedProperty.Value = text;
    }
}
