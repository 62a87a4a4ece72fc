/*
 * Checks that a bound collection repeats its source step by step and ends equal to it, even when
 * handlers change the source during a notification. The constructor binds the rider's int laps as
 * objects, so elements pass through boxing, and attaches a trace to the binding's Property before
 * Bind so that the first copy is recorded. Tests then change the laps or the container and compare
 * the trace or the final content.
 */
using Dova.Engine;
using Vell.Tests.Observables;

namespace Vell.Tests.Bindings;

public sealed class CollectionBindingTests
{
    readonly RiderViewModel rider = new();
    readonly ViewModelComponent container;
    readonly CollectionBinding<object> binding;
    readonly CollectionTrace<object> trace;

    public CollectionBindingTests()
    {
        App.Reset();
        container = new SceneObject("View").AddComponent<ViewModelComponent>();
        container.ViewModel = rider;
        var info = BindingInfo.Collection<object>();
        info.To(container, nameof(RiderViewModel.Laps));
        binding = new CollectionBinding<object>(info, container);
        trace = new CollectionTrace<object>(binding.Property);
    }

    [Fact]
    public void Repeats_every_change_once()
    {
        rider.Laps.AddRange([7, 8]);
        binding.Bind();
        // The first copy ends in a single "changed", while a later AddRange reports one after each
        // element.
        Assert.Equal("added 0 7, count 0>1, added 1 8, count 1>2, changed", trace.Take());

        rider.Laps.Add(9);
        Assert.Equal("added 2 9, count 2>3, changed", trace.Take());
        rider.Laps.Move(0, 2);
        Assert.Equal("moved 0>2 7, changed", trace.Take());
        // The laps are 8, 9, 7 after the move, so this puts 9 over 9; an equal replacement is
        // still reported.
        rider.Laps[1] = 9;
        Assert.Equal("replaced 1 9>9, changed", trace.Take());
        rider.Laps.RemoveAt(0);
        Assert.Equal("removed 0 8, count 3>2, changed", trace.Take());
        rider.Laps.AddRange([1, 2]);
        Assert.Equal("added 2 1, count 2>3, changed, added 3 2, count 3>4, changed", trace.Take());
        rider.Laps.Clear();
        Assert.Equal("reset, count 4>0, changed", trace.Take());

        rider.Laps.Add(5);
        trace.Take();
        binding.Unbind();
        binding.Unbind();
        Assert.Equal("reset, count 1>0, changed", trace.Take());
        rider.Laps.Add(6);
        Assert.Equal("", trace.Take());
    }

    [Fact]
    public void Rows_change_places_without_garbage()
    {
        rider.Team.AddRange([new(), new(), new()]);
        var info = BindingInfo.Collection<IViewModel>();
        info.To(container, nameof(RiderViewModel.Team));
        var team = new CollectionBinding<IViewModel>(info, container);
        team.Bind();
        // This move is not measured, so that work done only the first time stays out of the count
        // below.
        rider.Team.Move(0, 2);

        var before = GC.GetAllocatedBytesForCurrentThread();
        rider.Team.Move(0, 2);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(rider.Team, team.Property);
    }

    [Fact]
    public void Stays_in_line_when_another_subscriber_changes_the_collection_again()
    {
        // Attached before the binding, so nested changes happen before it hears of the outer one.
        // Adding 1 inserts 2 and then 3 in front, giving 3, 2, 1, where the condition stops it.
        rider.Laps.ItemAdded += (_, lap) =>
        {
            if (lap < 3)
                rider.Laps.Insert(0, lap + 1);
        };
        rider.Laps.ItemRemoved += (_, _) => rider.Laps.Move(0, rider.Laps.Count - 1);
        binding.Bind();

        rider.Laps.Add(1);
        Assert.Equal(rider.Laps.Cast<object>(), binding.Property);
        // Removing 3 leaves 2, 1, and the handler above then moves the first to the end, giving 1,
        // 2.
        rider.Laps.RemoveAt(0);
        Assert.Equal([1, 2], binding.Property);
    }

    [Fact]
    public void Stays_in_line_when_the_view_of_an_element_changes_or_replaces_the_collection()
    {
        rider.Laps.AddRange([1, 2]);
        var next = new RiderViewModel();
        next.Laps.AddRange([7, 8]);
        // Reacts to the binding's own output: lap 1 extends the source while it is still being
        // copied, and lap 4 replaces the view model in the middle of a copy.
        binding.Property.ItemAdded += (_, lap) =>
        {
            if (lap.Equals(1))
                rider.Laps.Add(3);
            if (lap.Equals(4))
                container.ViewModel = next;
        };
        binding.Bind();
        Assert.Equal([1, 2, 3], binding.Property);

        rider.Laps.Set([4, 5, 6]);
        // Laps 5 and 6 belong to the replaced rider and must not land after 7 and 8.
        Assert.Equal([7, 8], binding.Property);
        // Starts with 4 as well, so the handler brings next back at once.
        container.ViewModel = new RiderViewModel { Laps = { 4, 5 } };
        Assert.Equal([7, 8], binding.Property);
    }
}
