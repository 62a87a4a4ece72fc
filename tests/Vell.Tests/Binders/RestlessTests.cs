/*
 * Stresses list and slot binders with view models that change the same collection and slot from
 * within their own enabling and disabling. Stir makes one random change; the binders answer by
 * showing or hiding riders, whose OnEnable and OnDisable call Stir again, down to a fixed depth.
 * After each outermost change, the views must match the model exactly.
 */
using Dova.Engine;
using Vell.Pooling;

namespace Vell.Tests.Binders;

/// <summary>Riders who leave, replace and choose others whenever one of them is shown or hidden.</summary>
public sealed class RestlessTests
{
    const int Deepest = 4;

    readonly List<Restless> everybody = [];
    readonly RiderViewModel captain = new();
    Random random = new();
    int depth;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Views_keep_up_with_view_models_that_change_what_is_shown(bool isPooled)
    {
        for (var seed = 0; seed < 500; seed++)
        {
            App.Reset();
            // Seeded, so that a failing run can be repeated with the same changes.
            random = new Random(seed);
            captain.Team.Clear();
            captain.Rival.Value = null;
            everybody.Clear();
            var (list, slot) = Open(isPooled);
            for (var step = 0; step < 20; step++)
            {
                Stir();

                Assert.Equal(captain.Team, ShownIn(list));
                Assert.Equal(captain.Rival.Value is { } rival ? [rival] : [], ShownIn(slot));
                // A rider can be in the team and be the rival at once, so either place keeps it
                // enabled; riders that have left both must be disabled.
                Assert.All(everybody, rider => Assert.Equal(captain.Team.Contains(rider) || captain.Rival.Value == rider, rider.IsEnabled));
            }
        }
    }

    static IEnumerable<IViewModel?> ShownIn(SceneObject place) =>
        place.Children.Where(child => child.IsActive).Select(child => child.GetComponent<ViewModelComponent>()!.ViewModel);

    (SceneObject List, SceneObject Slot) Open(bool isPooled)
    {
        var view = new SceneObject("View");
        var container = view.AddComponent<ViewModelComponent>(c => c.ViewModel = captain);
        // List and slot draw on the same pool.
        var pool = isPooled ? view.AddComponent<ObjectPool>() : null;
        var row = Templates.Build(() => new SceneObject("Row").AddComponent<ViewModelComponent>(c => c.expectedType = typeof(Restless)).Owner)
            .GetComponent<ViewModelComponent>()!;
        var (list, slot) = (new SceneObject("List", view), new SceneObject("Slot", view));
        list.AddComponent<CollectionItemViewModelComponentPicker>(p => (p.templates, p.pool) = ([row], pool));
        list.AddComponent<TemplateCollectionBinder>(b => b.collection.To(container, nameof(RiderViewModel.Team)));
        slot.AddComponent<SpawnTemplateBinder>(b =>
        {
            (b.templates, b.pool) = ([row], pool);
            b.objectToInstantiate.To(container, nameof(RiderViewModel.Rival));
        });
        return (list, slot);
    }

    void Stir()
    {
        // A call from outside goes through; a nested one does so one time in three, and none at
        // depth 4, which ends the recursion.
        if (depth == Deepest || depth > 0 && random.Next(3) > 0)
            return;
        depth++;
        var team = captain.Team;
        // May equal the count, which only an insertion can use; the later branches rely on that
        // case being taken first. With an empty team, any action but 0 therefore inserts.
        var any = random.Next(team.Count + 1);
        var action = random.Next(8);
        if (action == 0)
            captain.Rival.Value = random.Next(3) == 0 ? null : new Restless(this);
        else if (action < 4 || any == team.Count)
            team.Insert(any, new Restless(this));
        else if (action == 4)
            team.RemoveAt(any);
        else if (action == 5)
            team[any] = new Restless(this);
        else if (action == 6)
            captain.Rival.Value = team[any];
        else
            team.Clear();
        depth--;
    }

    sealed class Restless : RiderViewModel
    {
        readonly RestlessTests test;

        public Restless(RestlessTests test)
        {
            this.test = test;
            // Also keeps riders that get replaced or removed, so that the test can check that they
            // were disabled.
            test.everybody.Add(this);
        }

        /// <summary>
        /// Runs while a binder may still be handling the change that enabled this rider.
        /// </summary>
        protected override void OnEnable() => test.Stir();

        protected override void OnDisable() => test.Stir();
    }
}
