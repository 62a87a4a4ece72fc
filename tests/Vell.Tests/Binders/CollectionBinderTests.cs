/*
 * Checks that a list bound to a collection keeps one view per element, in order, while elements
 * are moved, replaced, added and removed, with and without a pool. Each test builds a list
 * template in code, instantiates it and gives it the captain, whose team starts as A, B, C. The
 * tests then change the team and compare the scene's children, the binder's items and the logged
 * errors. Row views take the rider's name as their object name, which makes the whole list
 * readable as one string.
 */
using Dova.Engine;
using Vell.Checking;
using Vell.Pooling;

namespace Vell.Tests.Binders;

public sealed class CollectionBinderTests
{
    readonly ErrorLog errors;
    readonly RiderViewModel captain = new();

    public CollectionBinderTests()
    {
        App.Reset();
        errors = new ErrorLog();
        foreach (var name in new[] { "A", "B", "C" })
            captain.Team.Add(Rider(name));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Views_follow_their_elements(bool isPooled)
    {
        var list = Open(isPooled);
        var (a, b, c) = (list.Items[0]!, list.Items[1]!, list.Items[2]!);
        Assert.Equal("Header ABC", Shown(list));

        captain.Team.Move(0, 2);
        Assert.Equal("Header BCA", Shown(list));
        captain.Team[1] = Rider("D");
        Assert.Equal("Header BDA", Shown(list));
        // D stands where C was and is shown by C's view: a replacement of the same kind keeps the
        // view and only changes its view model.
        Assert.Equal([b, c, a], list.Items);

        // A boss needs the other template, so this replacement can't keep the rider's view; the
        // brackets around E show that the right template was used.
        captain.Team[1] = new BossViewModel { Name = { Value = "E" } };
        Assert.Equal("Header B(E)A", Shown(list));
        captain.Team.RemoveAt(0);
        captain.Team.Insert(1, Rider("F"));
        Assert.Equal("Header (E)FA", Shown(list));
        // A's view has outlasted the move, both replacements and the shifts around it.
        Assert.Same(a, list.Items[2]);

        // Compared as sets, since a pool may hand the same views back in another order. With a
        // pool the reopened list consists of the very same views, without one it doesn't.
        var views = list.Items.ToHashSet();
        list.Owner.SetActive(false);
        Assert.Empty(list.Items);
        Assert.False(captain.Team[0].IsEnabled);
        list.Owner.SetActive(true);
        Assert.Equal("Header (E)FA", Shown(list));
        Assert.Equal(isPooled, views.SetEquals(list.Items));
        Assert.Empty(errors.Entries);
    }

    [Fact]
    public void An_element_without_a_template_gets_no_view()
    {
        var list = Open(isPooled: false);
        // Cleared only after opening, so A, B and C have their views already and just the newcomer
        // finds no template.
        list.GetComponent<CollectionItemViewModelComponentPicker>()!.templates.Clear();
        captain.Team.Insert(0, new LoneViewModel());
        captain.Team.Move(0, 1);
        // The newcomer was inserted at 0 and moved to 1, so the team is A, lone, B, C. Its place
        // in Items stays as null, which keeps the indexes of team and items equal; the removal at
        // 1 relies on that.
        Assert.Equal([true, false, true, true], list.Items.Select(item => item != null));
        captain.Team.RemoveAt(1);
        Assert.Equal("Header ABC", Shown(list));
        Assert.Equal("A suitable prefab could not be found for lone (LoneViewModel).", errors.Text);
    }

    [Fact]
    public void Closed_views_leave_nothing_behind()
    {
        var template = ListTemplate(isPooled: true);
        Assert.Empty(TemplateCheck.Run(template));
        // Counted while no view is open; OpenAndClose compares against it too, so it must be set
        // before the first call.
        var before = Subscribers();

        // Allocations that happen only on first use should be over before memory is measured.
        OpenAndClose(20);
        // The test runner takes memory at the same time, but not twice.
        var growth = Math.Min(Grow(), Grow());

        Assert.Equal(before, Subscribers());
        // Each measurement covers 100 views, so the limit comes to under 200 bytes for a view.
        Assert.True(growth < 20_000, $"{growth} bytes more");

        long Grow()
        {
            // Full collections on both sides leave only what is still reachable in the difference.
            var memory = GC.GetTotalMemory(forceFullCollection: true);
            OpenAndClose(100);
            return GC.GetTotalMemory(forceFullCollection: true) - memory;
        }

        int Subscribers() => captain.Team.Append(captain).Sum(SubscriberCount.Of);

        void OpenAndClose(int times)
        {
            for (var i = 0; i < times; i++)
            {
                var view = Templates.Instantiate(template);
                view.GetComponent<ViewModelComponent>()!.ViewModel = captain;
                // Proves that the count notices an open view; otherwise equal counts at the end
                // would say nothing. Three rows with five bindings each give more than ten.
                Assert.True(Subscribers() > before + 10);
                view.Destroy();
                FrameLoop.RunFrame();
            }
        }
    }

    TemplateCollectionBinder Open(bool isPooled)
    {
        var view = Templates.Instantiate(ListTemplate(isPooled));
        view.GetComponent<ViewModelComponent>()!.ViewModel = captain;
        return view.GetComponent<TemplateCollectionBinder>()!;
    }

    /// <summary>
    /// Reads the scene and not Items, so wrong sibling order or a wrong name shows up as well.
    /// Inactive children are left out, among them the pool's object "Rows".
    /// </summary>
    static string Shown(CollectionBinder list) =>
        string.Concat(list.Owner.Children.Where(child => child.IsActive).Select(child => child.Name == "Header" ? "Header " : child.Name));

    static RiderViewModel Rider(string name) => new() { Name = { Value = name } };

    static SceneObject ListTemplate(bool isPooled)
    {
        var rider = RowTemplate(typeof(RiderViewModel), "{0}");
        var boss = RowTemplate(typeof(BossViewModel), "({0})");
        return Templates.Build(() =>
        {
            var root = new SceneObject("List");
            _ = new SceneObject("Header", root);
            var container = root.AddComponent<ViewModelComponent>(c => c.expectedType = typeof(RiderViewModel));
            var pool = isPooled ? new SceneObject("Rows", root, active: false).AddComponent<ObjectPool>() : null;
            // Index 0 belongs to the header, so the rows begin behind it.
            var binder = root.AddComponent<TemplateCollectionBinder>(b => b.startSiblingIndex = 1);
            binder.collection.To(container, nameof(RiderViewModel.Team));
            // Nothing here adds the picker: it comes along with the binder, and so has to be
            // fetched after it.
            var picker = root.GetComponent<CollectionItemViewModelComponentPicker>()!;
            picker.templates = [rider, boss];
            picker.pool = pool;
            return root;
        });
    }

    static ViewModelComponent RowTemplate(Type type, string format) => Templates.Build(() =>
    {
        var root = new SceneObject("Row");
        var container = root.AddComponent<ViewModelComponent>(c => c.expectedType = type);
        root.AddComponent<RowBinder>(b =>
        {
            b.format = format;
            b.name.To(container, nameof(RiderViewModel.Name));
            b.place.To(container, nameof(RiderViewModel.Place));
            b.laps.To(container, nameof(RiderViewModel.Laps));
            b.greet.To(container, nameof(RiderViewModel.Greet));
            b.scored.To(container, nameof(RiderViewModel.Scored));
        });
        return root;
    }).GetComponent<ViewModelComponent>()!;

    sealed class LoneViewModel : RiderViewModel
    {
        /// <summary>
        /// The expected error message quotes this text before the type's name.
        /// </summary>
        public override string ToString() => "lone";
    }

    /// <summary>Names its object after the rider, and binds one slot of every other kind, value types as objects.</summary>
    sealed class RowBinder : ComponentBinder
    {
        public string format = "";
        public BindingInfo name = BindingInfo.Variable<object>();
        public BindingInfo place = BindingInfo.Variable<object>();
        public BindingInfo laps = BindingInfo.Collection<object>();
        public BindingInfo greet = BindingInfo.Command();
        public BindingInfo scored = BindingInfo.Event<object>();

        protected override void OnCreate()
        {
            base.OnCreate();
            // The object's name follows the variable: "E" with the format "({0})" becomes "(E)",
            // which Shown reads later.
            RegisterVariable<object>(name).OnChanged(value => Owner.Name = string.Format(format, value));
            RegisterVariable<object>(place);
            RegisterCollection<object>(laps);
            RegisterCommand(greet);
            RegisterEvent<object>(scored);
        }
    }
}
