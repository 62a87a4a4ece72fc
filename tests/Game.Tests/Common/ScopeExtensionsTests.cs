/*
 * Checks child scopes made from a component template and commands built by a factory from a scope.
 * Services registered in a scope reach the Inject members of the small private classes below, so a
 * test can see which scope served them.
 */
using Dova.Commands;
using Dova.Common.ContainerExtensions;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;

namespace Dova.Game.Tests;

public sealed class ScopeExtensionsTests
{
    public ScopeExtensionsTests() => App.Reset();

    [Fact]
    public void A_template_gets_a_scope_of_its_own_once()
    {
        var template = Templates.Build(() => new SceneObject("Rig").AddComponent<Rig>().Owner).GetComponent<Rig>()!;
        var parent = new Scope("Level", builder => builder.AddInstance("parent"));

        var first = parent.CreateChildFromTemplate<LifetimeScope, Rig>(template, builder => builder.AddInstance(new Version(1, 0)));
        // The second call must reuse the scope component from the first instead of adding another.
        // Each child sees just its own Version, though both share the parent's string.
        var second = parent.CreateChildFromTemplate<LifetimeScope, Rig>(template, new SecondVersion());

        Assert.Equal("parent", first.GetComponent<Rig>()!.Name);
        Assert.Equal((1, 2), (first.Resolve<Version>().Major, second.Resolve<Version>().Major));
        Assert.Single(template.Owner.GetComponentsInChildren<LifetimeScope>(includeInactive: true));
    }

    [Fact]
    public void Commands_are_made_anew_with_the_services_of_their_scope_and_run_on_by_themselves()
    {
        var steps = new List<string>();
        var commands = new CommandsFactory(new Scope("Game", builder => builder.AddInstance(steps)));
        var command = commands.Create<Walk>();
        Assert.NotSame(command, commands.Create<Walk>());

        ((ICommand)command).Execute();
        // Execute returns at the command's first await, so this entry lands between its two steps;
        // later frames finish the command.
        steps.Add("caller");
        FrameLoop.RunFrames(2);

        Assert.Equal(["first", "caller", "second"], steps);
        // A missing callback must be accepted and do nothing.
        new CallbackCommand(null).Execute();
    }

    sealed class Rig : Component
    {
        [Inject] public string Name { get; private set; } = "";
    }

    sealed class SecondVersion : IInstaller
    {
        public void Install(ScopeBuilder builder) => builder.AddInstance(new Version(2, 0));
    }

    sealed class Walk : IAsyncCommand
    {
        /// <summary>
        /// Filled by injection, so it holds the very list the test reads.
        /// </summary>
        [Inject] readonly List<string> steps = null!;

        public async Task ExecuteAsync()
        {
            steps.Add("first");
            await Wait.NextFrame();
            steps.Add("second");
        }
    }
}
