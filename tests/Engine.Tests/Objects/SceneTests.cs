/*
 * Registers scenes as build functions, loads them and checks when their scopes, hooks and events
 * happen. Reader copies its injected text inside the create hook, which reveals whether injection
 * came first; Tracer records the hook order. The constructor resets the engine and the static
 * trace before each test. Destroyed objects die at once, but their last hooks need a RunFrames.
 */
using Dova.Engine.Injection;

namespace Dova.Engine.Tests.Objects;

public sealed class SceneTests
{
    public SceneTests()
    {
        App.Reset();
        Tracer.Take();
    }

    sealed class LevelScope : ScopeComponent
    {
        /// <summary>
        /// Offers only a list, so the text that Reader asks for has to come from elsewhere, such as
        /// the builder passed to Load.
        /// </summary>
        protected override void Configure(ScopeBuilder builder) => builder.Add<List<int>>();
    }

    sealed class Reader : Component
    {
        [Inject] readonly string given = "";
        public string AtCreation = "";
        protected internal override void OnCreate() => AtCreation = given;
    }

    [Fact]
    public void A_scene_comes_alive_as_one_with_its_scope_built_first()
    {
        Reader? reader = null;
        Scenes.Register("level", () =>
        {
            new SceneObject("first").AddComponent<Tracer>(t => t.Label = "first");
            var scope = new SceneObject("scope");
            scope.AddComponent<LevelScope>();
            reader = new SceneObject("reader", scope).AddComponent<Reader>();
            new SceneObject("last").AddComponent<Tracer>(t => t.Label = "last");
        });
        using var game = new Scope("game", _ => { });
        var events = new List<string>();
        // Takes the trace at the moment of the event, which proves that all create and enable
        // hooks ran before Loaded was raised.
        Scenes.Loaded += (scene, mode) => events.Add($"{scene.Name} {mode} after {Tracer.Take()}");

        var level = Scenes.Load("level", SceneLoadMode.Additive, game, builder => builder.AddInstance("from the loader"));

        Assert.Equal(["level Additive after first create, last create, first enable, last enable"], events);
        Assert.Equal("from the loader", reader!.AtCreation);
        Assert.Same(level, Scenes.Active);
        Assert.Equal(["first", "scope", "last"], level.Roots.Select(root => root.Name));

        Scenes.Unload(level);
        Assert.False(reader.IsAlive());
        FrameLoop.RunFrames(1);
        // Roots go one after the other, each with disable and destroy, unlike a single subtree,
        // where all disables come first.
        Assert.Equal("first disable, first destroy, last disable, last destroy", Tracer.Take());
    }

    [Fact]
    public void A_scene_whose_scope_cannot_be_built_runs_no_hook_and_leaves_nothing()
    {
        Scenes.Register("level", () =>
        {
            new SceneObject("first").AddComponent<Tracer>();
            new SceneObject("reader", new SceneObject("scope").AddComponent<LevelScope>().Owner).AddComponent<Reader>();
        });

        // Nothing supplies the text for Reader this time, so injection fails before any object
        // comes alive.
        Assert.Throws<InjectionException>(() => Scenes.Load("level"));

        Assert.Empty(Scenes.All);
        Assert.Null(Scenes.FindComponent<Component>(includeInactive: true));
        Assert.Equal("", Tracer.Take());
    }

    [Fact]
    public void A_scene_hides_under_an_inactive_holder_and_persistent_objects_outlive_it()
    {
        Scenes.Register("one", () => new SceneObject("a").AddComponent<Tracer>(t => t.Label = "a"));
        Scenes.Register("two", () => new SceneObject("b"));
        var one = Scenes.Load("one");
        var holder = new SceneObject("SceneRoot", null, active: false);
        var a = one.Roots[0];
        // Drops the create and enable lines of the load.
        Tracer.Take();

        a.SetParent(holder);
        Assert.Equal("a disable, a moved", Tracer.Take());
        a.SetParent(null);
        Assert.Equal("a enable, a moved", Tracer.Take());
        // On its return a is appended behind the holder instead of regaining its first place.
        Assert.Equal(["SceneRoot", "a"], one.Roots.Select(root => root.Name));

        Scenes.Persist(a);
        // Loading without a mode replaces the scene: the holder dies with it, and a survives only
        // because it was made persistent.
        Scenes.Load("two");
        FrameLoop.RunFrames(1);
        Assert.True(a.IsAlive() && a.IsActive);
        Assert.False(holder.IsAlive());
        Assert.Equal(["two"], Scenes.All.Select(scene => scene.Name));
    }
}
