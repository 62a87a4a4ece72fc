/*
 * Builds dependency injection scopes, resolves services from them and checks what was handed in,
 * in which order callbacks ran and what ends with a scope. Part and Listener write into the static
 * Calls list, which the constructor clears before each test along with the engine's state. A scope
 * takes its registrations from the builder callback; a child made with CreateChild also finds what
 * its parent registered. Frame callbacks need FrameLoop.RunFrames to be seen.
 */
using Dova.Engine.Injection;

namespace Dova.Engine.Tests.Injection;

public sealed class ScopeTests
{
    /// <summary>
    /// Static because the scopes build the parts, so no test instance could be reached from them.
    /// xunit runs the tests of one class one after another, so they don't mix their entries.
    /// </summary>
    static readonly List<string> Calls = [];

    public ScopeTests()
    {
        App.Reset();
        Calls.Clear();
    }

    interface IPart;

    sealed class Part(string name) : IPart, IInitializable, IStartable, ITickable, IFixedTickable, IDisposable
    {
        public string Name => name;
        public void Initialize() => Calls.Add($"{name} initialize");
        public void Start() => Calls.Add($"{name} start");
        public void Tick() => Calls.Add($"{name} tick");
        public void FixedTick() => Calls.Add($"{name} fixed");
        public void Dispose() => Calls.Add($"{name} dispose");
    }

    sealed class Reader
    {
        [Inject] readonly IReadOnlyList<IPart> parts = null!;
        public string[] Names => [.. parts.Select(part => ((Part)part).Name)];
    }

    [Fact]
    public void Lists_hold_the_scopes_own_first_and_callbacks_run_for_its_own_only()
    {
        // All three parts are listed for the reader, the level's before the game's. Start, tick
        // and fixed tick go the other way, parent first, and disposal is the reverse of that: l1,
        // g2, g1. Being registered as IPart alone keeps g2 from the callbacks but not from
        // disposal.
        var game = new Scope("game", builder =>
        {
            builder.AddEntryPoint<Part>().With("g1");
            builder.Add<Part>().With("g2").As<IPart>(); // no callbacks exposed: none called
        });
        var level = game.CreateChild("level", builder =>
        {
            builder.AddEntryPoint<Part>().With("l1");
            builder.Add<Reader>();
        });
        Assert.Equal(["l1", "g1", "g2"], level.Resolve<Reader>().Names);
        FrameLoop.RunFrames(1, 0.02);
        game.Dispose();
        // Neither the second disposal nor the frame after it may add a call, or the list below
        // grows.
        game.Dispose();
        FrameLoop.RunFrames(1, 0.02);
        Assert.Equal(
            ["g1 initialize", "l1 initialize", "g1 start", "l1 start", "g1 fixed", "l1 fixed", "g1 tick", "l1 tick", "l1 dispose", "g2 dispose", "g1 dispose"],
            Calls);
    }

    /// <summary>
    /// Offers the three kinds of member to inject, a field, a property and a method, with the
    /// field, the setter and the method private to a base class, where looking at the derived
    /// type's own members would miss them.
    /// </summary>
    abstract class Marked<T>
    {
        [Inject] readonly string word = "";

        public string Word => word;
        [Inject] public T? Filled { get; private set; }
        public T? Taken { get; private set; }

        [Inject]
        void Take(T taken) => Taken = taken;
    }

    sealed class Given(int first, int second) : Marked<Version>
    {
        public (int, int) Numbers => (first, second);
    }

    [Fact]
    public void Handed_values_reach_constructors_and_private_members_before_the_scopes_own()
    {
        // The two ints share a type, so they are told apart by parameter name, handed over in
        // reverse to show that order doesn't count. "handed" has no name and goes by type to the
        // string field, ahead of the scope's own string. No Version is handed over, so both
        // members get the scope's.
        var given = new Scope("s", builder =>
        {
            builder.AddInstance("the scope's");
            builder.AddInstance(new Version(1, 5));
            builder.Add<Given>().With("second", 2).With("first", 1).With("handed");
        }).Resolve<Given>();

        var version = new Version(1, 5);
        Assert.Equal(((1, 2), "handed", version, version), (given.Numbers, given.Word, given.Filled, given.Taken));
    }

    [Fact]
    public void A_service_is_built_where_it_is_registered_and_looked_up_without_garbage()
    {
        var game = new Scope("game", builder =>
        {
            builder.AddInstance("game");
            builder.Add<Part>();
        });
        var level = game.CreateChild("level", builder => builder.AddInstance("level"));
        // The level has a string of its own, yet the part belongs to the game and gets the game's.
        // This first lookup also builds the part, so that the one measured below only has to find
        // it.
        Assert.Equal("game", level.Resolve<Part>().Name);

        var before = GC.GetAllocatedBytesForCurrentThread();
        level.Resolve<Part>();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        level.Dispose();
        // The part outlives the level, since the scope that registered it is still there.
        Assert.Empty(Calls);
        Assert.True(level.DisposeToken.IsCancellationRequested && !game.DisposeToken.IsCancellationRequested);
    }

    sealed class Listener : Component
    {
        /// <summary>
        /// If OnCreate ran before injection, the log would show "nobody create".
        /// </summary>
        [Inject] readonly string name = "nobody";

        protected internal override void OnCreate() => Calls.Add($"{name} create");
    }

    [Fact]
    public void A_component_on_a_new_object_is_injected_before_its_first_hook_and_ends_with_the_scope()
    {
        var scope = new Scope("s", builder => builder.AddComponentOnNewObject<Listener>("listener").With("ear"));
        var listener = scope.Resolve<Listener>();
        Assert.Equal(["ear create"], Calls);

        scope.Dispose();
        Assert.False(listener.Owner.IsAlive());
    }

    sealed class Loop(Loop2 other) { public Loop2 Other => other; }

    sealed class Loop2(Loop other) { public Loop Other => other; }

    [Fact]
    public void Mistakes_are_named()
    {
        // Three different mistakes: a circle, whose whole path is in the message; a string
        // parameter that nothing provides, given by type and name; and Reader, which is left out
        // of the registrations.
        var scope = new Scope("s", builder =>
        {
            builder.Add<Loop>();
            builder.Add<Loop2>();
            builder.Add<Part>();
        });
        Assert.Contains("Loop <- Loop2 <- Loop", Assert.Throws<InjectionException>(scope.Resolve<Loop>).Message);
        Assert.Contains("Part needs System.String 'name'", Assert.Throws<InjectionException>(scope.Resolve<Part>).Message);
        Assert.Contains("not registered", Assert.Throws<InjectionException>(scope.Resolve<Reader>).Message);
    }
}
