/*
 * Checks the two ways of filling a scene object with template copies: one view for the current
 * view model, and as many copies as a number says. Both theories run without and with an
 * ObjectPool, and the outcome must be the same. The view is active from the start, so a spawner
 * works as soon as its callback has configured it, and later writes to the rider's variables reach
 * it through the container. Results are read from the active children only.
 */
using Dova.Engine;
using Vell.Pooling;

namespace Vell.Tests.Binders;

public sealed class SpawnerTests
{
    readonly ErrorLog errors;
    readonly RiderViewModel rider = new();
    readonly SceneObject view;
    readonly ViewModelComponent container;

    public SpawnerTests()
    {
        App.Reset();
        errors = new ErrorLog();
        view = new SceneObject("View");
        container = view.AddComponent<ViewModelComponent>(c => c.ViewModel = rider);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_view_model_is_shown_by_one_view_that_fits(bool isPooled)
    {
        var place = new SceneObject("Place", view);
        new SceneObject("Rival", view).AddComponent<SpawnTemplateBinder>(b =>
        {
            b.objectToInstantiate.To(container, nameof(RiderViewModel.Rival));
            b.templates = [Template("Rider", typeof(RiderViewModel)), Template("Boss", typeof(BossViewModel))];
            b.parent = place;
            b.pool = isPooled ? view.AddComponent<ObjectPool>() : null;
        });
        Assert.Null(Shown());

        var (first, second, boss) = (new RiderViewModel(), new RiderViewModel(), new BossViewModel());
        rider.Rival.Value = first;
        var firstView = Shown();
        rider.Rival.Value = second;
        // A second rider fits the same template, so the view stays and only its view model
        // changes, which disables the first rider.
        Assert.Same(firstView, Shown());
        Assert.Equal((second, false), (firstView!.ViewModel, first.IsEnabled));

        // A boss also fits the Rider template, but the one for its more derived type must win.
        rider.Rival.Value = boss;
        Assert.Equal(("Boss", false), (Shown()!.Owner.Name, second.IsEnabled));
        rider.Rival.Value = null;
        Assert.Equal((null, false), (Shown(), boss.IsEnabled));
        Assert.Empty(errors.Entries);

        // SingleOrDefault throws on two active children, so this also checks that no old view
        // stays visible beside the new one.
        ViewModelComponent? Shown() => place.Children.SingleOrDefault(child => child.IsActive)?.GetComponent<ViewModelComponent>();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void As_many_copies_as_the_number_says(bool isPooled)
    {
        var spawner = new SceneObject("Stars", view);
        spawner.AddComponent<AmountTemplateSpawner>(s =>
        {
            s.amount.To(container, nameof(RiderViewModel.Place));
            s.template = Templates.Build(() => new SceneObject("Star"));
            s.pool = isPooled ? view.AddComponent<ObjectPool>() : null;
        });
        rider.Place.Value = 3;
        var first = Copies()[0];
        rider.Place.Value = 1;
        // Shrinking from 3 to 1 must keep the oldest copy, and growing to 4 must leave it in first
        // place.
        Assert.Equal([first], Copies());
        rider.Place.Value = 4;
        Assert.Equal((4, first), (Copies().Count, Copies()[0]));
        spawner.SetActive(false);
        spawner.SetActive(true);
        Assert.Equal(4, Copies().Count);
        // A negative amount acts as zero.
        rider.Place.Value = -1;
        Assert.Empty(Copies());

        List<SceneObject> Copies() => [.. spawner.Children.Where(child => child.IsActive)];
    }

    static ViewModelComponent Template(string name, Type type) =>
        Templates.Build(() => new SceneObject(name).AddComponent<ViewModelComponent>(c => c.expectedType = type).Owner)
            .GetComponent<ViewModelComponent>()!;
}
