using Dova.Engine.Injection;

namespace Dova.Engine.Tests.Injection;

public sealed class ScopeTests
{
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
        game.Dispose();
        FrameLoop.RunFrames(1, 0.02);
        Assert.Equal(
            ["g1 initialize", "l1 initialize", "g1 start", "l1 start", "g1 fixed", "l1 fixed", "g1 tick", "l1 tick", "l1 dispose", "g2 dispose", "g1 dispose"],
            Calls);
    }

    sealed class Loop(Loop2 other) { public Loop2 Other => other; }

    sealed class Loop2(Loop other) { public Loop Other => other; }

    [Fact]
    public void Mistakes_are_named()
    {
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
