using Dova.Engine;
using Dova.Localization;
using Vell;

namespace Dova.Common.VellExtensions;

/// <summary>Writes a number into one argument of the localized text beside it. Arguments are named "0", "1" and so on.</summary>
[Companion(typeof(LocalizedText))]
public sealed class LocalizeVariableBinder : ComponentBinder
{
    public BindingInfo variableBinding = BindingInfo.Variable<object>();
    public string variableName = "0";

    protected override void OnCreate()
    {
        base.OnCreate();
        var text = GetComponent<LocalizedText>()!;
        RegisterVariable<object?>(variableBinding).OnChanged(value =>
        {
            object?[] arguments = [.. text.StringReference.Arguments];
            if (!int.TryParse(variableName, out var at) || arguments.ElementAtOrDefault(at) is not int || value is not (null or int))
                return;
            arguments[at] = value ?? 0;
            text.StringReference = text.StringReference.With(arguments);
        });
    }
}
