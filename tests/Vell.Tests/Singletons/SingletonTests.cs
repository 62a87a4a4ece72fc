/*
 * Checks how plain and component singletons are made, found, replaced and destroyed. The nested
 * singletons write their hooks to the static list Heard, which the constructor clears before each
 * test, so a test can compare the exact order of calls. Early reads Runner.Instance from its own
 * OnCreate to provoke a lookup before Runner has come alive.
 */
using Dova.Engine;
using Vell.Utils.Singleton;

namespace Vell.Tests.Singletons;

public sealed class SingletonTests
{
    static readonly List<string> Heard = [];

    public SingletonTests()
    {
        App.Reset();
        Heard.Clear();
    }

    [Fact]
    public void A_plain_singleton_is_made_once_until_it_is_destroyed()
    {
        // The instance is static, so the test first makes sure that none is left over.
        Registry.DestroyInstance();
        var first = Registry.Instance;
        Assert.Same(first, Registry.Instance);
        // A repeated initialization must run no hooks: the list below holds one pair for each of
        // the two instances.
        first.InitializeSingleton();
        Registry.DestroyInstance();
        Assert.NotSame(first, Registry.Instance);
        Assert.Equal(["initializing", "initialized", "cleared", "initializing", "initialized"], Heard);
    }

    [Fact]
    public void A_component_singleton_makes_its_own_object()
    {
        var runner = Runner.Instance;
        Assert.Equal(nameof(Runner), runner.Owner.Name);
        // The created hook comes last, and just when Instance had to make the object itself; the
        // tests below, which add the component by hand, don't hear it.
        Assert.Equal(["initializing", "initialized", "created"], Heard);
    }

    [Fact]
    public void A_second_component_removes_its_object_and_the_first_stays()
    {
        var first = new SceneObject("First").AddComponent<Runner>();
        var second = new SceneObject("Second");
        second.AddComponent<Runner>();
        // The whole object goes, not just its component, and the duplicate's hooks don't run.
        Assert.False(second.IsAlive());
        Assert.Same(first, Runner.Instance);
        Assert.Equal(["initializing", "initialized"], Heard);
    }

    [Fact]
    public void A_component_found_before_it_came_alive_is_no_duplicate_of_itself()
    {
        Runner? found = null;
        var parent = new SceneObject("Parent", active: false);
        // The parent is inactive, so OnCreate waits and Call can still be set. On activation
        // Early, added first, looks up Runner before Runner's own creation, which must then
        // recognise itself as the instance.
        parent.AddComponent<Early>().Call = () => found = Runner.Instance;
        var runner = parent.AddComponent<Runner>();

        parent.SetActive(true);

        Assert.Same(runner, found);
        Assert.True(runner.IsAlive() && runner.IsInitialized);
        Assert.Equal(["initializing", "initialized"], Heard);
    }

    sealed class Registry : Singleton<Registry>
    {
        public override void ClearSingleton() => Heard.Add("cleared");

        protected override void OnInitializing()
        {
            // Instance must already be set when the hook runs, so that a subclass can use it here.
            Assert.Same(this, Instance);
            Heard.Add("initializing");
        }

        protected override void OnInitialized() => Heard.Add("initialized");
    }

    sealed class Runner : PersistentComponentSingleton<Runner>
    {
        protected override void OnInitializing()
        {
            base.OnInitializing();
            Heard.Add("initializing");
        }

        protected override void OnInitialized() => Heard.Add("initialized");

        protected override void OnComponentSingletonCreated() => Heard.Add("created");
    }

    sealed class Early : Component
    {
        public Action Call = null!;

        protected override void OnCreate() => Call();
    }
}
