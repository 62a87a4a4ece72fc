/*
 * Checks how view model components hold, enable and exchange view models, and how ids and types
 * are kept. Recorder and the change event write to one list, heard, so their relative order can be
 * compared. The error log is created right after the app reset and before any component, so that
 * it catches what they report. Later tests bind a nested component to a variable of an outer one,
 * and pass view models through a provider that accepts one type.
 */
using Dova.Engine;

namespace Vell.Tests.ViewModels;

public sealed class ViewModelComponentTests
{
    readonly ErrorLog errors;
    readonly List<string> heard = [];

    public ViewModelComponentTests()
    {
        App.Reset();
        errors = new ErrorLog();
    }

    [Fact]
    public void A_view_model_is_enabled_once_by_each_active_component()
    {
        var component = new SceneObject("View").AddComponent<ViewModelComponent>();
        component.ViewModelChanged += (_, last, current) => heard.Add($"{last}>{current}");
        var a = new Recorder("a", heard, component);
        var b = new Recorder("b", heard, component);

        component.ViewModel = a;
        component.ViewModel = a;
        component.ViewModel = b;
        component.Owner.SetActive(false);
        component.Owner.SetActive(true);
        component.ViewModel = null;

        // Each entry from Recorder shows the view model held at that moment. A new one is already
        // held when enabled, and the old one is still held when disabled; the change event follows
        // both. Setting a again adds nothing, and switching the object off and on disables and
        // enables b without a change event. A null prints as nothing, as in ">a".
        Assert.Equal(["+a a", ">a", "-a a", "+b b", "a>b", "-b b", "+b b", "-b b", "b>"], heard);
    }

    [Fact]
    public void A_view_model_set_before_the_view_is_active_is_enabled_with_it()
    {
        var view = new SceneObject("View", active: false);
        var component = view.AddComponent<ViewModelComponent>();
        // The component keeps the view model but must not enable it while its object is inactive.
        component.ViewModel = new Recorder("a", heard, component);
        Assert.Empty(heard);
        view.SetActive(true);
        Assert.Equal(["+a a"], heard);
    }

    [Fact]
    public void Letting_go_of_a_view_model_does_not_disable_it_for_another_view()
    {
        var shared = new RiderViewModel();
        new SceneObject("Open").AddComponent<ViewModelComponent>().ViewModel = shared;
        var closed = new SceneObject("Closed").AddComponent<ViewModelComponent>();
        closed.ViewModel = shared;
        // Two views have enabled the shared model, and this one gives up its share here. Setting
        // null afterwards must not give up a second share, or the count would reach zero while the
        // other view still shows it.
        closed.Owner.SetActive(false);
        closed.ViewModel = null;
        Assert.True(shared.IsEnabled);
    }

    [Fact]
    public void A_doubled_id_is_drawn_anew()
    {
        var view = new SceneObject("View", active: false);
        var first = view.AddComponent<ViewModelComponent>(c => c.id = "same");
        var second = view.AddComponent<ViewModelComponent>(c => c.id = "same");
        var third = view.AddComponent<ViewModelComponent>();

        view.SetActive(true);

        Assert.Equal("Id \"same\" already taken by View", Assert.Single(errors.Entries).Text);
        // The second component keeps the shared id and the first gets a new one; the third, given
        // none, ends with one that differs from both.
        Assert.Equal("same", second.Id);
        Assert.Equal(3, new HashSet<string> { first.Id, second.Id, third.Id }.Count);
    }

    [Fact]
    public void A_nested_view_model_follows_its_variable_while_the_view_is_enabled()
    {
        var rider = new RiderViewModel();
        var (rival, other) = (new RiderViewModel(), new BossViewModel());
        rider.Rival.Value = rival;
        var view = new SceneObject("View");
        var outer = view.AddComponent<ViewModelComponent>();
        outer.ViewModel = rider;
        // The callback sets type and binding while the component is being added, so the view model
        // is there as soon as AddComponent returns.
        var inner = new SceneObject("Rival", view).AddComponent<BindableViewModelComponent>(c =>
        {
            c.expectedViewModelType = typeof(RiderViewModel);
            c.bindingInfo.To(outer, nameof(RiderViewModel.Rival));
        });
        Assert.Same(rival, inner.ViewModel);

        rider.Rival.Value = other;
        // The binding passes the change on: the old rival is disabled and the new one, a derived
        // type, is accepted and enabled.
        Assert.Equal((other, false, true), (inner.ViewModel, rival.IsEnabled, other.IsEnabled));

        rider.Rival.Clear();
        Assert.Equal((null, false), (inner.ViewModel, other.IsEnabled));

        rider.Rival.Value = other;
        // Deactivation drops the view model as well as disabling it, although the variable still
        // holds it.
        inner.Owner.SetActive(false);
        Assert.Equal((null, false), (inner.ViewModel, other.IsEnabled));
        Assert.Empty(errors.Entries);
    }

    [Fact]
    public void A_provider_hands_on_view_models_of_its_type_only()
    {
        var provider = new SceneObject("View").AddComponent<RiderProvider>();
        provider.ViewModelChanged += (_, _, current) => heard.Add(current!.ToString()!);
        var rider = new BossViewModel();

        // A derived type passes. The guest is refused with an error and null is ignored, so the
        // provider still holds the first one and the event ran once.
        provider.SetViewModel(rider);
        provider.SetViewModel(new GuestViewModel());
        provider.SetViewModel((IViewModel?)null);

        Assert.Same(rider, provider.GetComponent<ViewModelComponent>()!.ViewModel);
        Assert.Same(rider, provider.ViewModel);
        Assert.Single(heard);
        Assert.Equal("ViewModel passed have wrong type! (GuestViewModel instead of RiderViewModel)", errors.Text);
    }

    [Fact]
    public void A_stored_type_that_is_gone_keeps_its_name()
    {
        const string gone = """{"typeReference":"Vell.Gone, Vell"}""";
        var type = Json.Read<SerializableType>(gone)!;
        Assert.Null(type.Type);
        // The name is written back unchanged although it resolves to no type, so loading and
        // saving loses nothing.
        Assert.Equal(gone, Json.Write(type));
        Assert.Equal("Serialized type \"(Vell.Gone, Vell)\" is not a valid Type.", errors.Text);

        var known = Json.Read<SerializableType>(Json.Write(new SerializableType(typeof(IObservableCommand<int>))))!;
        Assert.Equal(typeof(IObservableCommand<int>), known.Type);
    }

    sealed class RiderProvider : ViewModelProvider<RiderViewModel>;

    /// <summary>Tells what the component held while the view model was enabled and disabled.</summary>
    sealed class Recorder(string name, List<string> heard, ViewModelComponent component) : ViewModel
    {
        /// <summary>
        /// The entries print view models through this, both here and in the change event.
        /// </summary>
        public override string ToString() => name;

        protected override void OnEnable() => heard.Add($"+{name} {component.ViewModel}");

        protected override void OnDisable() => heard.Add($"-{name} {component.ViewModel}");
    }
}
