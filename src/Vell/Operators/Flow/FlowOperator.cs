/*
 * Pairs a rule, which decides about values, with an adapter that knows one kind of binding, and
 * wraps both in a FlowProcessor. Derived operators supply the rule through MakeRule; those whose
 * rule needs time also call UpdateProcessor each frame.
 */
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
        if (bindingType == BindingType.Collection)
            Log.Error($"Collection {name} is not supported", this);
        // The adapter's constructor sets the rule's Pass, so each processor needs a rule of its
        // own. For a collection the switch gives null, and the operator shows nothing.
        var rule = MakeRule(bindingType);
        IBindingProcessor? adapter = bindingType switch
        {
            BindingType.Variable => new VariableFlowAdapter<T>(fromBinding, this, rule),
            BindingType.Command => new CommandFlowAdapter<T>(fromBinding, this, rule),
            BindingType.Event => new EventFlowAdapter<T>(fromBinding, this, rule),
            _ => null,
        };
        return adapter != null ? new FlowProcessor<T>(rule, adapter) : null;
    }
}
