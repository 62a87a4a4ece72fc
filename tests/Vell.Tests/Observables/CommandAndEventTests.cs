/*
 * Tests commands, whose gate decides whether a request goes through, and events, which pass a
 * value on without storing it. The callbacks add to a shared counter that starts at zero in each
 * test, because xUnit builds a new instance of the class for it.
 */
namespace Vell.Tests.Observables;

public sealed class CommandAndEventTests
{
    int calls;

    [Fact]
    public void A_command_asks_its_gate_once_for_each_request()
    {
        var command = new ObservableCommand(Count);
        // The gate closes during the first request, yet Count still runs both as callback and as
        // subscriber, which makes 2.
        command.ExecuteRequested += () => command.CanExecute.Value = false;
        command.ExecuteRequested += Count;

        Assert.True(command.Execute());
        Assert.False(command.Execute());
        Assert.Equal(2, calls);

        command.CanExecute.Value = true;
        command.ExecuteRequested -= Count;
        Assert.True(command.Execute());
        Assert.Equal(3, calls);
    }

    [Fact]
    public void Commands_can_share_a_gate()
    {
        var gate = new ObservableVariable<bool>(true);
        var plain = new ObservableCommand(gate);
        var withValue = new ObservableCommand<int>(gate, value => calls += value);
        Assert.True(plain.Execute() && withValue.Execute(5));
        // A cleared gate reads as false, the default of bool, so both commands refuse.
        gate.Clear();
        Assert.False(plain.Execute() || withValue.Execute(5));
        Assert.Equal(5, calls);
    }

    [Fact]
    public void An_event_keeps_nothing_for_later_subscribers()
    {
        var happened = new ObservableEvent<int>();
        happened.Raise(1);
        happened.Raised += Add;
        happened.Raised += Add;
        // Add is subscribed twice and gets 10 twice; after one removal a single subscription is
        // left, for a total of 30.
        happened.Raise(10);
        happened.Raised -= Add;
        happened.Raise(10);
        Assert.Equal(30, calls);
    }

    void Count() => calls++;

    void Add(int value) => calls += value;
}
