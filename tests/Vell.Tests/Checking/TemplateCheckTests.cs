/*
 * Checks a validator that walks templates and reports, without binding anything, what could not
 * bind later. Templates are built in code with containers that declare the view-model type they
 * expect, and TemplateCheck returns one text for each fault: the place, the path and the reason.
 * An empty result means that everything fits. The small binder at the end gives the check a list
 * of slots and a row template to search.
 */
using Dova.Engine;
using Vell.Checking;

namespace Vell.Tests.Checking;

public sealed class TemplateCheckTests
{
    public TemplateCheckTests() => App.Reset();

    /// <summary>
    /// The last argument is only the beginning of the reason, so lists of possible names may be cut
    /// short; an empty one means no fault.
    /// </summary>
    [Theory]
    [InlineData("Name", true, "")]
    [InlineData("Place", true, "")]
    [InlineData("Rank", true, "")]
    [InlineData("Nobody", true, "RiderViewModel has no such property. It could bind: Name, Place, Speed, Rank, Rival, Missing.")]
    [InlineData("Laps", true, "ObservableCollection<int> cannot be bound as IReadOnlyObservableVariable<object>. It could bind: Name, ")]
    [InlineData("Plain", true, "string cannot be bound as IReadOnlyObservableVariable<object>.")]
    [InlineData("Name", false, "it names no view-model component. It could bind: Name, ")]
    public void Finds_what_would_not_bind(string path, bool isNamed, string fault)
    {
        var template = Templates.Build(() =>
        {
            var root = new SceneObject("Root");
            var container = root.AddComponent<ViewModelComponent>(c => c.expectedType = typeof(RiderViewModel));
            new SceneObject("Text", root).AddComponent<TextBinder>(b =>
            {
                b.texts[0].text.To(container, path);
                // Has to come after To, which sets the container; the path stays, so the slot
                // still counts as used.
                if (!isNamed)
                    b.texts[0].text.viewModelContainer = null;
            });
            return root;
        });

        var faults = TemplateCheck.Run(template);

        // The place reads as the path of scene objects, then the component type after "@", then
        // the field with its list index.
        if (fault.Length == 0)
            Assert.Empty(faults);
        else
            Assert.StartsWith($"Templates/Root/Text@TextBinder.texts[0].text '{path}': {fault}", Assert.Single(faults));
    }

    [Fact]
    public void Finds_rows_by_their_list_and_every_template_by_itself()
    {
        Templates.Register("List", () =>
        {
            var root = new SceneObject("List");
            // The list's own slot has no path and is not reported, so its only fault comes from
            // the row.
            root.AddComponent<TextBinder>().row = Faulty("Row");
            return root;
        });
        Faulty("Pathless");

        // The row is reached from the list and is also a template itself, but must be reported
        // once. Sorting keeps the test free of the order in which templates are visited.
        Assert.Equal(["Templates/Pathless", "Templates/Row"], TemplateCheck.RunAll().Select(fault => fault.Split('@')[0]).Order());
        Assert.EndsWith("declares no view-model type.", Assert.Single(TemplateCheck.Run(Templates.Find("List")!)));

        static SceneObject Faulty(string name) => Templates.Build(() =>
        {
            var root = new SceneObject(name);
            root.AddComponent<TextBinder>().texts[0].text.To(root.AddComponent<ViewModelComponent>(), "Name");
            return root;
        });
    }

    /// <summary>
    /// Rival holds a RiderViewModel, which may turn out to be a boss but never a guest.
    /// </summary>
    [Theory]
    [InlineData("Rival", typeof(BossViewModel), null)]
    [InlineData("Rival", typeof(GuestViewModel), "ObservableVariable<RiderViewModel> holds no GuestViewModel.")]
    [InlineData("Place", typeof(RiderViewModel), "ObservableVariable<int> holds no RiderViewModel.")]
    [InlineData("Rival", null, "the component declares no view-model type.")]
    public void A_nested_view_model_must_be_able_to_have_its_declared_type(string path, Type? declared, string? fault) =>
        Assert.Equal(fault, FaultOf<BindableViewModelComponent>((nested, rider) =>
        {
            nested.expectedViewModelType = declared;
            nested.bindingInfo.To(rider, path);
        }));

    [Fact]
    public void An_operator_must_support_the_kind_of_its_input()
    {
        // The laps are ints as the operators expect, so a fault can only come from the kind of
        // binding.
        Assert.Null(FaultOf<IntDelayOperator>(TakeLaps));
        Assert.Equal("Collection is not supported.", FaultOf<IntSkipOperator>(TakeLaps));
        Assert.Equal("Collection is not supported.", FaultOf<IntDampingOperator>(TakeLaps));

        static void TakeLaps(ProcessorOperator<int, int> input, ViewModelComponent rider)
        {
            input.bindingType = BindingType.Collection;
            input.fromBinding.To(rider, nameof(RiderViewModel.Laps));
        }
    }

    /// <summary>
    /// Builds a root that declares RiderViewModel, adds the component under test beside it and
    /// returns the reason alone, which is the part after the first ": ". Null means no fault, and
    /// more than one fault throws.
    /// </summary>
    static string? FaultOf<T>(Action<T, ViewModelComponent> configure) where T : Component, new() => TemplateCheck.Run(Templates.Build(() =>
    {
        var rider = new SceneObject("Root").AddComponent<ViewModelComponent>(c => c.expectedType = typeof(RiderViewModel));
        return rider.Owner.AddComponent<T>(component => configure(component, rider)).Owner;
    })).SingleOrDefault()?.Split(": ")[1];

    sealed class TextBinder : ComponentBinder
    {
        /// <summary>
        /// Starts with one slot, so the tests can use texts[0] directly.
        /// </summary>
        public List<Slot> texts = [new()];
        public SceneObject? row;
    }

    sealed class Slot
    {
        public BindingInfo text = BindingInfo.Variable<object>();
    }
}
