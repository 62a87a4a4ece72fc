/*
 * Connects a flow rule to one kind of binding. An adapter sends what arrives to the rule's Receive
 * and, in its constructor, sets the rule's Pass to write to the output. FlowProcessor wraps the
 * two: it starts and ends the rule around the binding and forwards the frame's Update, during
 * which a rule may pass values it held.
 */
using Dova.Engine;

namespace Vell;

/// <summary>Runs a rule. The adapter hands it what arrives and shows what it lets pass.</summary>
sealed class FlowProcessor<T>(FlowRule<T> rule, IBindingProcessor adapter) : IUpdatableBindingProcessor
{
    public IViewModel ViewModel => adapter.ViewModel;

    public void Bind()
    {
        // The rule starts over first, so a value that arrives during Bind already counts for the
        // new run.
        rule.Begin();
        adapter.Bind();
    }

    public void Unbind()
    {
        // What unbinding itself brings reaches the rule after End. In the other order DelayRule
        // would throw a collection's reset away, and the old items would stay in the output.
        rule.End();
        adapter.Unbind();
    }

    public void Update() => rule.Update();
}

sealed class VariableFlowAdapter<T> : VariableRelay<T, T>
{
    readonly FlowRule<T> rule;

    public VariableFlowAdapter(BindingInfo bindingInfo, Component viewModel, FlowRule<T> rule) : base(bindingInfo, viewModel) =>
        (this.rule, rule.Pass) = (rule, value => processedVariable.Value = value);

    protected override void OnBoundVariableChanged(T newValue) => rule.Receive(newValue);
}

/// <summary>
/// Runs against the other adapters: the request comes from the output's side, and Pass executes the
/// bound command.
/// </summary>
sealed class CommandFlowAdapter<T> : CommandRelay<T, T>
{
    readonly FlowRule<T> rule;

    public CommandFlowAdapter(BindingInfo bindingInfo, Component viewModel, FlowRule<T> rule) : base(bindingInfo, viewModel) =>
        (this.rule, rule.Pass) = (rule, parameter => commandBinding.Property.Execute(parameter));

    protected override void ProcessedCommandExecuteRequestedHandler(T parameter) => rule.Receive(parameter);
}

sealed class EventFlowAdapter<T> : EventRelay<T, T>
{
    readonly FlowRule<T> rule;

    public EventFlowAdapter(BindingInfo bindingInfo, Component viewModel, FlowRule<T> rule) : base(bindingInfo, viewModel) =>
        (this.rule, rule.Pass) = (rule, processedEvent.Raise);

    protected override void BoundEventRaisedHandler(T eventData) => rule.Receive(eventData);
}

/// <summary>Only for rules that let every change pass, in order. The reset of the unbinding is a change like any other.</summary>
sealed class CollectionFlowAdapter<T> : BindingProcessor
{
    public CollectionFlowAdapter(BindingInfo bindingInfo, Component viewModel, FlowRule<CollectionChange<T>> rule)
    {
        var (input, output) = (new CollectionBinding<T>(bindingInfo, viewModel), new ObservableCollection<T>());
        (Input, ViewModel) = (input, new OperatorCollectionViewModel<T>(output));
        // Changes carry positions, so a rule that dropped an insertion would make later ones hit
        // the wrong items. Pass is set before Follow connects the rule, which has no output until
        // then.
        rule.Pass = change => change.ApplyTo(output);
        CollectionChange<T>.Follow(input.Property, rule.Receive);
    }

    private protected override IBinding Input { get; }
}
