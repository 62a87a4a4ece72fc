using Dova.Engine;

namespace Vell;

/// <summary>An operator that changes no value, only whether and when it arrives. Its name appears in messages.</summary>
public abstract class FlowOperator<T>(string name) : ProcessorOperator<T, T>
{
    static readonly BindingType[] AllowedTypesStatic = [BindingType.Variable, BindingType.Command, BindingType.Event];

    protected override BindingType[]? AllowedTypes => AllowedTypesStatic;

    protected abstract FlowRule<T> MakeRule(BindingType bindingType);

    protected override IBindingProcessor? GetBindingProcessor(BindingType bindingType, BindingInfo fromBinding)
    {
        switch (bindingType)
        {
            case BindingType.Variable:
                return new FlowVariableBindingProcessor<T>(fromBinding, this, MakeRule(bindingType));
            case BindingType.Command:
                return new FlowCommandBindingProcessor<T>(fromBinding, this, MakeRule(bindingType));
            case BindingType.Event:
                return new FlowEventBindingProcessor<T>(fromBinding, this, MakeRule(bindingType));
            case BindingType.Collection:
                Log.Error($"Collection {name} is not supported", this);
                return null;
            default:
                return null;
        }
    }
}
