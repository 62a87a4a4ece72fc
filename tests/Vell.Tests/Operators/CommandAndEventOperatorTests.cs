/*
 * Tests operators that put something between a view and a command or event: adding a value to a
 * command, converting its argument, or merging several events. Most tests bind an operator to the
 * bench's view model, act on the operator's output and look at which bets reach the real command.
 * The rest deal with the start value operator, with how a template fixes the type of a binding,
 * and with the attribute that lists allowed kinds.
 */
using Dova.Engine;
using Vell.Checking;

namespace Vell.Tests.Operators;

public sealed class CommandAndEventOperatorTests
{
    readonly OperatorBench bench = new();
    readonly List<int> bets = [];

    /// <summary>
    /// Subscribed before a test adds its operator, because an automatic command can place a bet
    /// while it is being added.
    /// </summary>
    public CommandAndEventOperatorTests() => bench.Gauges.Bet.ExecuteRequested += bets.Add;

    [Fact]
    public void A_decorated_command_sends_the_value_of_the_moment()
    {
        bench.Gauges.Count.Value = 5;
        var decorate = bench.Add<IntDecorateCommandOperator>(o =>
        {
            bench.Point(o.command, nameof(Gauges.Bet));
            bench.Point(o.decoration, nameof(Gauges.Count));
        });
        var command = ((CommandViewModel)decorate.ViewModel!).Value;
        command.Execute();
        // Changing the decoration sends nothing by itself; the value is read when the command is
        // executed, so the next bet is 6.
        bench.Gauges.Count.Value = 6;
        Assert.Equal([5], bets);
        command.Execute();
        bench.Gauges.Bet.CanExecute.Value = false;
        // The gate of the bound command also governs the decorated one, so the request is refused
        // and no third bet arrives.
        Assert.False(command.Execute());
        Assert.Equal([5, 6], bets);
    }

    [Fact]
    public void An_automatic_command_is_executed_once_each_time_it_becomes_possible()
    {
        bench.Gauges.Count.Value = 5;
        bench.Add<IntDecorateCommandOperator>(o =>
        {
            o.executeAutoIfCan = true;
            bench.Point(o.command, nameof(Gauges.Bet));
            bench.Point(o.decoration, nameof(Gauges.Count));
        });
        Assert.Equal([5], bets);
        bench.Gauges.Bet.CanExecute.Value = false;
        bench.Gauges.Count.Value = 6;
        // Opening the gate is what triggers the bet. The 6 was written while it was closed and is
        // sent now, once.
        bench.Gauges.Bet.CanExecute.Value = true;
        Assert.Equal([5, 6], bets);

        var next = new Gauges { Count = { Value = 7 } };
        // Has to come before the swap below, since the new command is open and its value is there,
        // so 7 is sent as soon as the view model is replaced.
        next.Bet.ExecuteRequested += bets.Add;
        bench.View.GetComponent<ViewModelComponent>()!.ViewModel = next;
        Assert.Equal([5, 6, 7], bets);
    }

    sealed class TextToNumber : ToOperator<string, int>
    {
        protected override int Convert(string value) => int.Parse(value);
    }

    [Fact]
    public void A_converted_command_takes_what_views_have_and_gives_what_the_view_model_wants()
    {
        // A command runs against the direction of a variable: the view passes the string in,
        // Convert turns it into a number, and the bound command receives the int. The output is
        // therefore a command of string.
        var convert = bench.From<TextToNumber, string, int>(nameof(Gauges.Bet), o => o.bindingType = BindingType.Command);
        Assert.Equal(typeof(OperatorCommandViewModel<string>), convert.InjectionType);
        Assert.True(((OperatorCommandViewModel<string>)convert.ViewModel!).Value.Execute("12"));
        Assert.Equal([12], bets);
    }

    [Fact]
    public void Merged_events_are_one()
    {
        var merge = bench.Add<EventMergeOperator>(o => bench.Point(o.events, nameof(Gauges.Crashed), nameof(Gauges.Landed)));
        var count = 0;
        ((EventViewModel)merge.ViewModel!).Value.Raised += () => count++;
        bench.Gauges.Crashed.Raise();
        bench.Gauges.Landed.Raise();
        merge.Enabled = false;
        // The operator is off, so this third raise isn't passed on.
        bench.Gauges.Landed.Raise();
        Assert.Equal(2, count);
    }

    [Fact]
    public void A_start_value_comes_first_each_time()
    {
        bench.Gauges.Count.Value = 7;
        var start = bench.Add<IntStartWithOperator>(o =>
        {
            (o.initialValue.useConstant, o.initialValue.constant) = (true, 5);
            bench.Point(o.source, nameof(Gauges.Count));
        });
        var heard = OperatorBench.Hear<int>(start);
        // Hearing began after the operator had started, so both numbers come from switching it off
        // and on: 5 first, then the 7 that Count holds.
        start.Enabled = false;
        start.Enabled = true;
        // Clearing the source clears the output too; it doesn't fall back to 5.
        bench.Gauges.Count.Clear();
        Assert.Equal([5, 7], heard);
        Assert.Equal("-", OperatorBench.Shown(start));
    }

    [Fact]
    public void A_template_sets_the_type_that_the_kind_expects_and_keeps_the_path()
    {
        Templates.Register("Bet", () =>
        {
            var template = new SceneObject("Bet");
            var container = template.AddComponent<ViewModelComponent>(c => c.expectedType = typeof(Gauges));
            template.AddComponent<TextToNumber>(o =>
            {
                o.bindingType = BindingType.Command;
                o.fromBinding.To(container, nameof(Gauges.Bet));
            });
            return template;
        });
        var template = Templates.Find("Bet")!;
        var info = template.GetComponent<TextToNumber>()!.fromBinding;
        // The operator is declared from string to int, but as a command it binds to the int side,
        // so that is the type the binding must carry.
        Assert.Equal((typeof(IObservableCommand<int>), nameof(Gauges.Bet)), (info.Type, info.Path));
        Assert.Empty(TemplateCheck.Run(template));
    }

    /// <summary>
    /// The repeated Command is dropped, and the kinds keep the order in which they first appear.
    /// </summary>
    [Fact]
    public void Allowed_kinds_are_listed_once() => Assert.Equal([BindingType.Command, BindingType.Variable],
        new AllowedBindingTypesAttribute(BindingType.Command, BindingType.Variable, BindingType.Command).AllowedTypes!);
}
