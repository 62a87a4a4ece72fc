/*
 * Tests operators linked to each other and to binders, where the risk lies in subscriptions that
 * outlive their use. ListTemplate builds a list whose rows come from a pool, and RowTemplate
 * builds a row that turns a rider's speed into the name of the row's object. The first test opens
 * and closes that list again and again and counts subscribers; the second switches an operator off
 * from within its own first output. The constructor resets the engine and fills the captain's team
 * that the list shows.
 */
using Dova.Engine;
using Vell.Checking;
using Vell.Pooling;

namespace Vell.Tests.Operators;

/// <summary>Operators as views use them: in templates, one after another, in rows that are used again and again.</summary>
public sealed class OperatorChainTests
{
    const string Value = nameof(OperatorVariableViewModel<int>.Value);

    readonly ErrorLog errors;
    readonly RiderViewModel captain = new();

    public OperatorChainTests()
    {
        App.Reset();
        errors = new ErrorLog();
        // Rounded, these speeds are 4, 8 and 14, which the rows show as IV, VIII and XIV.
        foreach (var speed in (float[])[3.6f, 8.2f, 13.9f])
            captain.Team.Add(new RiderViewModel { Speed = { Value = speed } });
    }

    [Fact]
    public void Rows_that_open_and_close_show_the_right_texts_and_leave_nothing_behind()
    {
        var template = ListTemplate();
        Assert.Empty(TemplateCheck.Run(template));
        var view = Templates.Instantiate(template);
        var list = view.GetComponent<ViewModelComponent>()!;
        // Collects the number of subscribers seen while the list is open. As a set it must end
        // with a single entry: a second one would mean that the number drifts from round to round.
        var whileOpen = new HashSet<int>();
        for (var i = 0; i < 100; i++)
        {
            list.ViewModel = captain;
            view.SetActive(true);
            Assert.Equal("No. IV, No. VIII, No. XIV", Shown());
            // Changes a value and the order while the rows are bound. Both are undone before the
            // count, so each round starts from the same team.
            captain.Team[1].Speed.Value = 9.1f;
            captain.Team.Move(0, 2);
            Assert.Equal("No. IX, No. XIV, No. IV", Shown());
            captain.Team.Move(2, 0);
            captain.Team[1].Speed.Value = 8.2f;
            whileOpen.Add(Subscribers());

            // Closes the list in two ways by turns: the view is switched off but keeps its view
            // model, or it stays active and loses it. Either way nothing may remain subscribed one
            // frame later.
            if (i % 2 == 0)
                view.SetActive(false);
            else
                list.ViewModel = null;
            FrameLoop.RunFrame();
            Assert.Equal(0, Subscribers());
        }
        Assert.NotEqual(0, Assert.Single(whileOpen));
        // Three riders need three rows; more would mean that a round created new rows instead of
        // using those in the pool.
        Assert.Equal(3, view.GetComponentsInChildren<PoolItem>(includeInactive: true).Count);
        Assert.Empty(errors.Entries);

        // Adds up the subscribers of the operators' outputs, the riders and the captain. Inactive
        // objects are included because a row back in the pool could still hold a subscription.
        int Subscribers() => view.GetComponentsInChildren<Operator>(includeInactive: true).Select(link => link.ViewModel!)
            .Concat(captain.Team).Append(captain).Sum(SubscriberCount.Of);

        string Shown() => string.Join(", ", view.GetComponent<TemplateCollectionBinder>()!.Items.Select(item => item!.Owner.Name));
    }

    [Theory]
    [InlineData("start with")]
    [InlineData("scan")]
    [InlineData("format")]
    public void An_operator_switched_off_by_its_first_output_stays_unbound(string family)
    {
        // The bench resets the engine again and brings its own inputs, so this test does not use
        // the captain.
        var bench = new OperatorBench();
        bench.Gauges.Count.Value = 4;
        Operator component = family switch
        {
            "scan" => bench.From<IntScanOperator, int, int>(nameof(Gauges.Count)),
            "format" => bench.Add<StringFormatOperator>(o =>
            {
                o.format = new(true, "{0}");
                bench.Point(o.parameters, nameof(Gauges.Count));
            }),
            _ => bench.Add<IntStartWithOperator>(o =>
            {
                o.initialValue = new(true, 1);
                bench.Point(o.source, nameof(Gauges.Count));
            }),
        };
        // The operator is off while the listener is attached, so its first output is heard during
        // the switching on below. The listener then switches it off in the middle of that step,
        // and whatever is left of the step must not subscribe to the input after all.
        component.Enabled = false;
        bench.Add<ListeningBinder>(b => b.value.To(component, Value)).Heard = () => component.Enabled = false;

        component.Enabled = true;

        Assert.Equal((false, 0), (component.Enabled, SubscriberCount.Of(bench.Gauges)));
    }

    static SceneObject ListTemplate()
    {
        var row = RowTemplate();
        return Templates.Build(() =>
        {
            var root = new SceneObject("List");
            var container = root.AddComponent<ViewModelComponent>(c => c.expectedType = typeof(RiderViewModel));
            var pool = new SceneObject("Rows", root, active: false).AddComponent<ObjectPool>();
            root.AddComponent<TemplateCollectionBinder>(b => b.collection.To(container, nameof(RiderViewModel.Team)));
            // The picker is not added here: it has to be on the root once the collection binder is
            // there, so this line must come after it.
            var picker = root.GetComponent<CollectionItemViewModelComponentPicker>()!;
            (picker.templates, picker.pool) = ([row], pool);
            return root;
        });
    }

    /// <summary>
    /// The chain is speed, whole number, Roman numeral, text, name, with each link bound to the
    /// Value of the one before. The row is handed on as the rider's component, which the lookup at
    /// the end has to find although the operators are view model components too.
    /// </summary>
    static ViewModelComponent RowTemplate() => Templates.Build(() =>
    {
        var root = new SceneObject("Row");
        var rider = root.AddComponent<ViewModelComponent>(c => c.expectedType = typeof(RiderViewModel));
        var whole = root.AddComponent<FloatToIntOperator>(o => o.fromBinding.To(rider, nameof(RiderViewModel.Speed)));
        var roman = root.AddComponent<IntToRomanOperator>(o => o.fromBinding.To(whole, Value));
        var text = root.AddComponent<StringFormatOperator>(o =>
        {
            (o.format.useConstant, o.format.constant) = (true, "No. {0}");
            o.parameters.Add(roman, Value);
        });
        root.AddComponent<NameBinder>(b => b.name.To(text, Value));
        return root;
    }).GetComponent<ViewModelComponent>()!;

    /// <summary>
    /// Reports each output without looking at it. It binds as object so that one binder serves
    /// number and text outputs, and Heard may still be null when the first value arrives.
    /// </summary>
    sealed class ListeningBinder : ComponentBinder
    {
        public BindingInfo value = BindingInfo.Variable<object>();

        public Action? Heard { get; set; }

        protected override void OnCreate()
        {
            base.OnCreate();
            RegisterVariable<object>(value).OnChanged(_ => Heard?.Invoke());
        }
    }

    /// <summary>
    /// Ends the chain by writing the text into the object's name, where a test can read it without
    /// any text component.
    /// </summary>
    sealed class NameBinder : ComponentBinder
    {
        public BindingInfo name = BindingInfo.Variable<string>();

        protected override void OnCreate()
        {
            base.OnCreate();
            RegisterVariable<string>(name).OnChanged(value => Owner.Name = value);
        }
    }
}
