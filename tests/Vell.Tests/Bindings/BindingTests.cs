/*
 * Checks how bindings connect a component to the observables of whatever view model a container
 * holds. A BindingInfo names a container and a property path, Bind resolves them and subscribes,
 * and the binding's own Property repeats what the source says until Unbind. The tests act through
 * the rider or by replacing the container's view model, then read the shared list of heard calls,
 * the error log or the number of subscribers left. Several of them call back into Bind, Unbind or
 * the container in the middle of a notification, where the order of steps matters most.
 */
using Dova.Engine;
using Vell.Checking;

namespace Vell.Tests.Bindings;

public sealed class BindingTests
{
    readonly ErrorLog errors;
    readonly SceneObject view;
    readonly ViewModelComponent container;
    readonly Component owner;
    readonly RiderViewModel rider = new();
    /// <summary>
    /// Calls in the order they arrived; Follow and the handlers inside the tests write to it.
    /// </summary>
    readonly List<string> heard = [];

    public BindingTests()
    {
        App.Reset();
        errors = new ErrorLog();
        view = new SceneObject("View");
        container = view.AddComponent<ViewModelComponent>();
        // A child of the view, so that a search upwards from the owner can reach the container.
        owner = new SceneObject("Text", view).AddComponent<ComponentBinder>();
        rider.Name.Value = "Ada";
    }

    [Fact]
    public void A_variable_follows_its_view_model_from_one_to_the_next()
    {
        var binding = Follow<string>(nameof(RiderViewModel.Name));
        binding.Bind();
        container.ViewModel = rider;
        rider.Name.Value = "Bo";
        // The value is the same as before, yet a forced notification must be heard, hence the
        // second "Bo" below.
        rider.Name.SetValueForceNotification("Bo");
        rider.Name.Clear();
        container.ViewModel = new GuestViewModel();
        // The rider is no longer shown, so "old" must not appear in the list.
        rider.Name.Value = "old";
        binding.Unbind();
        // After the second "Bo" come the rider's own Clear, the switch that clears before "guest"
        // arrives, and the final Unbind.
        Assert.Equal("cleared Ada Bo Bo cleared cleared guest cleared", string.Join(' ', heard));
        Assert.Equal("none", binding.GetValueOrDefault("none"));
        Assert.Empty(errors.Entries);
    }

    [Fact]
    public void A_variable_shows_what_its_view_model_holds_when_a_subscriber_writes_again()
    {
        // This handler is attached before the binding, so 6 is written while the notification for
        // 9 is still under way, and the binding must not end on 9. Writing 6 over 6 has to stay
        // quiet, or the handler would call itself without end.
        rider.Place.Changed += place => rider.Place.Value = Math.Min(place, 6);
        container.ViewModel = rider;
        var binding = Follow<int>(nameof(RiderViewModel.Place));
        binding.Bind();
        rider.Place.Value = 9;
        Assert.Equal((6, 6), (rider.Place.Value, binding.Property.Value));
    }

    [Fact]
    public void A_view_switched_off_by_the_new_view_model_stays_unbound()
    {
        var (first, second) = (Follow<int>(nameof(RiderViewModel.Place)), Follow<string>(nameof(RiderViewModel.Name)));
        // Runs while the container is handing its new view model to the bindings, so the second
        // one is unbound in the middle of that round and must not be bound by the rest of it.
        first.Property.Changed += _ => second.Unbind();
        first.Bind();
        second.Bind();
        rider.Place.Value = 1;
        container.ViewModel = rider;
        Assert.Equal((true, false), (first.IsBound, second.IsBound));
        // A later replacement must not revive it either.
        container.ViewModel = new RiderViewModel();
        Assert.False(second.IsBound);
    }

    [Fact]
    public void A_view_switched_off_by_its_own_first_value_stays_unbound()
    {
        container.ViewModel = rider;
        rider.Laps.AddRange([1, 2, 3]);
        var tracker = new BindingTracker(owner);
        // The first lap copied unbinds the whole tracker while its Bind is still running. Laps 2
        // and 3 must not follow, the name registered next must not be bound, and no subscription
        // may stay on the rider.
        var laps = tracker.RegisterCollection<int>(To(nameof(RiderViewModel.Laps))).OnItemAdded((_, _) => tracker.Unbind()).GetBinding();
        var name = tracker.RegisterVariable<string>(To(nameof(RiderViewModel.Name))).GetBinding();
        tracker.Bind();
        Assert.Empty(laps.Property);
        Assert.False(name.IsBound);
        Assert.Equal(0, SubscriberCount.Of(rider));
    }

    [Fact]
    public void A_view_switched_off_and_on_by_its_own_first_value_is_bound_once()
    {
        container.ViewModel = rider;
        var isFirst = true;
        var tracker = new BindingTracker(owner);
        tracker.RegisterVariable<string>(To(nameof(RiderViewModel.Name))).OnChanged(_ =>
        {
            // Without this guard the value delivered by the inner Bind would start another round,
            // and so on without end.
            if (!isFirst)
                return;
            isFirst = false;
            tracker.Unbind();
            tracker.Bind();
        });
        tracker.RegisterEvent(To(nameof(RiderViewModel.Crashed))).OnRaised(() => heard.Add("crashed"));
        tracker.Bind();
        rider.Crashed.Raise();
        // The inner Bind has already subscribed to the event when the outer one goes on; a second
        // subscription would put "crashed" in the list twice.
        Assert.Equal(["crashed"], heard);
        tracker.Unbind();
        Assert.Equal(0, SubscriberCount.Of(rider));
    }

    [Fact]
    public void A_view_model_replaced_because_the_last_one_went_is_bound_once()
    {
        var (second, last) = (new RiderViewModel(), new RiderViewModel());
        container.ViewModel = rider;
        var binding = new BindingTracker(owner).RegisterCommand(To(nameof(RiderViewModel.Greet))).OnCanExecuteChanged(can =>
        {
            // Losing a command turns its gate to false, so this runs in the middle of a
            // replacement and sets yet another view model. Going from rider to second ends at
            // last.
            if (!can)
                container.ViewModel = container.ViewModel == last ? rider : last;
        }).GetBinding();
        binding.Bind();
        container.ViewModel = second;
        Assert.Same(last, container.ViewModel);
        Assert.True(binding.Property.CanExecute.Value);
        binding.Unbind();
        // Unbind closes the gate once more, and since last is shown now, the handler puts the
        // rider back. The binding is already on its way out and must not attach to it, which the
        // zero count confirms.
        Assert.Same(rider, container.ViewModel);
        Assert.Equal(0, SubscriberCount.Of(rider) + SubscriberCount.Of(second) + SubscriberCount.Of(last));
    }

    [Fact]
    public void A_constant_wins_over_the_view_model()
    {
        // The constant is used although container and path are filled in too, so the rider's
        // change to "Bo" is not heard. Unbind still clears the property.
        var info = new ConstantBindingInfo<string>(true, "fixed");
        info.To(container, nameof(RiderViewModel.Name));
        container.ViewModel = rider;
        var binding = Follow<string>(info);
        binding.Bind();
        rider.Name.Value = "Bo";
        Assert.True(binding.IsBound);
        binding.Unbind();
        Assert.Equal(["fixed", "cleared"], heard);
    }

    /// <summary>
    /// "Missing" is a property that TemplateCheck lists for RiderViewModel, yet at run time it
    /// gives the same message as a name that does not exist. "Place" shows that an int is not
    /// converted to a float.
    /// </summary>
    [Theory]
    [InlineData("Nobody", "Property \"Nobody\" not found in Vell.Tests.RiderViewModel class.")]
    [InlineData("Missing", "Property \"Missing\" not found in Vell.Tests.RiderViewModel class.")]
    [InlineData("", "Property \"\" not found in Vell.Tests.RiderViewModel class.")]
    [InlineData("Greet", "Property type (ObservableCommand) cannot be bound as IReadOnlyObservableVariable<float>")]
    [InlineData("Laps", "Property type (ObservableCollection<int>) cannot be bound as IReadOnlyObservableVariable<float>")]
    [InlineData("Place", "Property type (ObservableVariable<int>) cannot be bound as IReadOnlyObservableVariable<float>")]
    public void What_cannot_be_bound_is_logged_and_left_unbound(string path, string message)
    {
        container.ViewModel = rider;
        var binding = Follow<float>(path);
        binding.Bind();
        Assert.False(binding.IsBound);
        // Exactly one entry is expected, and it must carry the owner, so that a reader of the log
        // can find the component at fault.
        var error = Assert.Single(errors.Entries);
        Assert.Equal((message, owner), (error.Text, error.Owner));
    }

    [Fact]
    public void Wrong_commands_events_and_collections_are_logged_and_left_unbound()
    {
        container.ViewModel = rider;
        var tracker = new BindingTracker(owner);
        tracker.RegisterCommand(To(nameof(RiderViewModel.Bet)));
        // Fails although string is an object: a command takes its argument in, and one for object
        // would have to accept any value.
        tracker.RegisterCommand<object>(To(nameof(RiderViewModel.Rename)));
        tracker.RegisterCommand<object>(To(nameof(RiderViewModel.Laps)));
        tracker.RegisterCollection<object>(To(nameof(RiderViewModel.Place)));
        tracker.RegisterEvent(To(nameof(RiderViewModel.Scored)));
        tracker.RegisterEvent<int>(To(nameof(RiderViewModel.Crashed)));
        tracker.Bind();
        tracker.Dispose();
        // One line for each registration, in the order they were made.
        Assert.Equal("""
            Property type (ObservableCommand<int>) different from expected type IObservableCommand
            Property type (ObservableCommand<string>) cannot be bound as IObservableCommand<object>
            Property type (ObservableCollection<int>) cannot be bound as IObservableCommand<object>
            Property type (ObservableVariable<int>) cannot be bound as IReadOnlyObservableCollection<object>
            Property type (ObservableEvent<int>) different from expected type IObservableEvent
            Property type (ObservableEvent) different from expected type IObservableEvent<int>
            """, errors.Text);
    }

    [Fact]
    public void Without_a_container_the_nearest_that_can_serve_is_found_and_kept()
    {
        // Only the path is set, so the container has to be searched for from the owner upwards.
        var place = new BindingInfo(null) { path = nameof(RiderViewModel.Place) };
        var between = new SceneObject("Between", view).AddComponent<ViewModelComponent>();
        between.ViewModel = new GuestViewModel();
        owner.Owner.SetParent(between.Owner);
        var binding = Follow<int>(place);

        // The guest in between has no Place and the outer container is still empty, so nothing is
        // found, and this is not logged as an error.
        binding.Bind();
        Assert.Null(place.ViewModelContainer);

        container.ViewModel = rider;
        binding.Bind();
        Assert.Same(container, place.ViewModelContainer);

        binding.Unbind();
        // The nearer container could serve now, but the one found earlier is stored in the info
        // and is kept.
        between.ViewModel = new RiderViewModel();
        binding.Bind();
        Assert.Same(container, place.ViewModelContainer);

        binding.Unbind();
        // Makes the next Bind search again instead of using the stored container, so the nearer
        // one wins.
        place.forceDynamicBinding = true;
        binding.Bind();
        Assert.Same(between, place.ViewModelContainer);
        Assert.Empty(errors.Entries);
    }

    [Fact]
    public void A_component_never_binds_to_its_own_output()
    {
        container.ViewModel = rider;
        var operatorLike = new SceneObject("Operator", view).AddComponent<ViewModelComponent>();
        operatorLike.ViewModel = new RiderViewModel();
        var info = new BindingInfo(null) { path = nameof(RiderViewModel.Place) };
        // The owner is itself a view-model component with a fitting Place. The search must pass
        // over it and go on to the container above, or the component would feed on its own result.
        new VariableBinding<int>(info, operatorLike).Bind();
        Assert.Same(container, info.ViewModelContainer);
    }

    [Fact]
    public void A_command_mirrors_the_gate_and_passes_requests_on()
    {
        var greetings = 0;
        rider.Greet.ExecuteRequested += () => greetings++;
        var click = new SceneEvent();
        var binding = new BindingTracker(owner).RegisterCommand(To(nameof(RiderViewModel.Greet)))
            .AddExecuteTrigger(click).OnCanExecuteChanged(can => heard.Add(can.ToString())).GetBinding();
        // Not bound yet, so this click is lost. Of the four clicks only the second counts, as it
        // comes while the command is bound and its gate is open.
        click.Invoke();

        container.ViewModel = rider;
        binding.Bind();
        click.Invoke();
        rider.Greet.CanExecute.Value = false;
        click.Invoke();
        rider.Greet.CanExecute.Value = true;
        binding.Unbind();
        // A second Unbind must change nothing; another "False" would show in the list.
        binding.Unbind();
        click.Invoke();

        Assert.Equal(1, greetings);
        Assert.Equal(["True", "False", "True", "False"], heard);

        rider.Greet.CanExecute.Value = false;
        binding.Bind();
        // The gate was already reported as closed by Unbind, but a new Bind must report it again
        // even though the value is the same.
        Assert.Equal("False", heard[^1]);
        Assert.Equal(5, heard.Count);
    }

    [Fact]
    public void Events_are_heard_while_bound()
    {
        container.ViewModel = rider;
        var tracker = new BindingTracker(owner);
        tracker.RegisterEvent(To(nameof(RiderViewModel.Crashed))).OnRaised(() => heard.Add("crashed"));
        // The event carries an int and is heard as an object. Two equal scores in a row are both
        // heard, unlike the equal writes of a variable.
        tracker.RegisterEvent<object>(To(nameof(RiderViewModel.Scored))).OnRaised(points => heard.Add($"scored {points}"));
        rider.Crashed.Raise();
        tracker.Bind();
        rider.Crashed.Raise();
        rider.Scored.Raise(3);
        rider.Scored.Raise(3);
        container.ViewModel = new GuestViewModel();
        // The guest has taken over, so the old rider's event must not get through although the
        // tracker is still bound.
        rider.Crashed.Raise();
        tracker.Unbind();
        Assert.Equal(["crashed", "scored 3", "scored 3"], heard);
    }

    [Fact]
    public void A_binding_list_keeps_the_latest_value_of_each_input()
    {
        container.ViewModel = rider;
        rider.Place.Value = 4;
        // Asking for object lets a string and an int share one list; the index passed to
        // VariableChanged is the order of Add.
        var infos = new BindingInfoList(typeof(IReadOnlyObservableVariable<object>));
        infos.Add(container, nameof(RiderViewModel.Name));
        infos.Add(container, nameof(RiderViewModel.Place));
        var list = new BindingList<object?>(owner, infos);
        list.VariableChanged += (index, value) => heard.Add($"{index} {value}");
        Assert.Equal([null, null], list.Values);

        list.Bind();
        rider.Place.Value = 2;
        list.Unbind();

        Assert.Equal(["0 Ada", "1 4", "1 2"], heard);
        // Unbind neither reports a change nor empties the values, so the last ones remain
        // readable.
        Assert.Equal(["Ada", 2], list.Values);
    }

    /// <summary>
    /// Sets container and path together; the tests that need a search build their info by hand and
    /// leave the container out.
    /// </summary>
    BindingInfo To(string path)
    {
        var info = new BindingInfo(null);
        info.To(container, path);
        return info;
    }

    VariableBinding<T> Follow<T>(string path) => Follow<T>(To(path));

    /// <summary>
    /// Attaches its handlers before the caller can call Bind, so the first value is heard too.
    /// </summary>
    VariableBinding<T> Follow<T>(BindingInfo info)
    {
        var binding = new VariableBinding<T>(info, owner);
        binding.Property.Changed += value => heard.Add(value!.ToString()!);
        binding.Property.Cleared += () => heard.Add("cleared");
        return binding;
    }
}
