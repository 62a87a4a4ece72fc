using Vell;

namespace Dova.Localization;

/// <summary>Shows an entry with bound arguments, in the chosen language. It has no text while it is disabled.</summary>
public sealed class LocalizedStringOperator : VariableOperator<string>
{
    public LocalizedString localizedString;

    /// <summary>What stands for {0}, {1} and so on.</summary>
    public BindingInfoList parameters = new(typeof(IReadOnlyObservableVariable<object>));

    BindingList<object?> parametersBindingList = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        parametersBindingList = RegisterList<object?>(parameters);
        parametersBindingList.VariableChanged += (_, _) => Refresh();
    }

    protected override void OnEnable()
    {
        Strings.Changed += Refresh;
        base.OnEnable();
        Refresh();
    }

    protected override void OnDisable()
    {
        Strings.Changed -= Refresh;
        base.OnDisable();
        exposedVariable.Clear();
    }

    void Refresh()
    {
        var values = parametersBindingList.Values;
        exposedVariable.Value = (values.Count == 0 ? localizedString : localizedString.With([.. values])).ToString();
    }
}

/// <summary>The text of a reference in the language of this moment.</summary>
public sealed class LocalizedStringToStringOperator : ToOperator<LocalizedString, string>
{
    protected override string Convert(LocalizedString value) => value.ToString();
}
