/*
 * Joins rule and binding by inheritance: each class overrides its base's handler to ask the rule
 * first, and gives the rule the base's own handler as Pass. A value thus goes from the binding to
 * Receive, and from there, at once or in a later Update, to the base, which transforms and
 * delivers it. Bind and Unbind start and end the rule before they touch the input.
 */
using Dova.Engine;

namespace Vell;

/// <summary>Shows those values of a variable that its rule lets pass.</summary>
public sealed class FlowVariableBindingProcessor<T> : VariableBindingProcessor<T, T>, IUpdatableBindingProcessor
{
    readonly FlowRule<T> rule;

    public FlowVariableBindingProcessor(BindingInfo bindingInfo, Component viewModel, FlowRule<T> rule) : base(bindingInfo, viewModel)
    {
        this.rule = rule;
        // The base's version is meant, not the override: that one calls Receive, so a rule passing
        // a value would get it back, with a skip amount of 1 without end.
        rule.Pass = base.OnBoundVariableChanged;
    }

    public override void Bind()
    {
        // Counting rules reset here: with a take amount of 2, two values pass after each Bind and
        // the third is dropped.
        rule.Begin();
        base.Bind();
    }

    public override void Unbind()
    {
        rule.End();
        base.Unbind();
    }

    public void Update() => rule.Update();

    /// <summary>
    /// The rule only decides about passing, so the value stays as it is.
    /// </summary>
    protected override T ProcessValue(T value) => value;

    protected override void OnBoundVariableChanged(T newValue) => rule.Receive(newValue);
}

/// <summary>Passes on those requests that its rule lets pass.</summary>
public sealed class FlowCommandBindingProcessor<T> : CommandBindingProcessor<T, T>, IUpdatableBindingProcessor
{
    readonly FlowRule<T> rule;

    public FlowCommandBindingProcessor(BindingInfo bindingInfo, Component viewModel, FlowRule<T> rule) : base(bindingInfo, viewModel)
    {
        this.rule = rule;
        rule.Pass = base.ProcessedCommandExecuteRequestedHandler;
    }

    public override void Bind()
    {
        rule.Begin();
        base.Bind();
    }

    public override void Unbind()
    {
        rule.End();
        base.Unbind();
    }

    public void Update() => rule.Update();

    protected override T ProcessValue(T value) => value;

    protected override void ProcessedCommandExecuteRequestedHandler(T parameter) => rule.Receive(parameter);
}

/// <summary>Raises again those events that its rule lets pass.</summary>
public sealed class FlowEventBindingProcessor<T> : EventBindingProcessor<T, T>, IUpdatableBindingProcessor
{
    readonly FlowRule<T> rule;

    public FlowEventBindingProcessor(BindingInfo bindingInfo, Component viewModel, FlowRule<T> rule) : base(bindingInfo, viewModel)
    {
        this.rule = rule;
        rule.Pass = base.BoundEventRaisedHandler;
    }

    public override void Bind()
    {
        rule.Begin();
        base.Bind();
    }

    public override void Unbind()
    {
        // Begin and End frame the binding, so what Unbind itself raises still reaches the rule,
        // after its End.
        rule.End();
        base.Unbind();
    }

    public void Update() => rule.Update();

    protected override T ProcessValue(T value) => value;

    protected override void BoundEventRaisedHandler(T eventData) => rule.Receive(eventData);
}
