/*
 * Switches, moves and destroys small trees of scene objects and compares the order of hooks that
 * Tracer writes down. The trace is static, so the constructor empties it before every test, and
 * Tracer.Take empties it again between steps. Switching runs create, enable and disable hooks at
 * once, while start and destroy hooks wait for FrameLoop.RunFrames; most expected strings depend
 * on where that call stands. One test replaces fixed scripts by random deeds and checks the rules
 * for each component instead of an exact order.
 */
namespace Dova.Engine.Tests.Objects;

public sealed class LifecycleTests
{
    public LifecycleTests()
    {
        // The test framework creates a new instance for each test, so this runs before every one.
        // Take comes second to drop whatever the reset itself may write.
        App.Reset();
        Tracer.Take();
    }

    static SceneObject Make(string label, SceneObject? parent, Action<string>? then = null)
    {
        var made = new SceneObject(label, parent);
        // The callback runs before the create hook, so even the first line in the trace bears the
        // label.
        made.AddComponent<Tracer>(tracer =>
        {
            tracer.Label = label;
            tracer.Then = then;
        });
        return made;
    }

    /// <summary>a (b (d), c), switched off.</summary>
    static (SceneObject A, SceneObject B, SceneObject C, SceneObject D) Tree(Dictionary<string, Action>? hooks = null)
    {
        // Built switched off, so no hook runs until a test activates the root, and tests can still
        // fill the hooks dictionary after the tree exists.
        var a = new SceneObject("a", null, active: false);
        Action<string> On(string label) => hook =>
        {
            // Looked up when the hook runs, under a key such as "b enable". Removing the entry
            // makes each act happen once, so an act that triggers the same hook again does not
            // repeat itself.
            if (hooks != null && hooks.Remove($"{label} {hook}", out var act))
                act();
        };
        a.AddComponent<Tracer>(tracer => (tracer.Label, tracer.Then) = ("a", On("a")));
        var b = Make("b", a, On("b"));
        var c = Make("c", a, On("c"));
        var d = Make("d", b, On("d"));
        return (a, b, c, d);
    }

    [Fact]
    public void A_subtree_is_created_parents_first_and_then_enabled_in_the_same_order()
    {
        var (a, _, _, _) = Tree();
        Assert.Equal("", Tracer.Take());

        a.SetActive(true);
        // The whole subtree is created before the first enable, and d comes before c because the
        // walk goes down before it goes sideways.
        Assert.Equal("a create, b create, d create, c create, a enable, b enable, d enable, c enable", Tracer.Take());
        // Two frames, to show that start does not come again in the second.
        FrameLoop.RunFrames(2);
        Assert.Equal("a start, b start, d start, c start", Tracer.Take());
        a.SetActive(false);
        a.SetActive(true);
        Assert.Equal("a disable, b disable, d disable, c disable, a enable, b enable, d enable, c enable", Tracer.Take());

        a.Destroy();
        // The second call must add no hooks. The object counts as dead immediately, yet its
        // disable and destroy hooks wait for the next frame.
        a.Destroy();
        Assert.False(a.IsAlive());
        Assert.Equal("", Tracer.Take());
        FrameLoop.RunFrames(2);
        Assert.Equal("a disable, b disable, d disable, c disable, a destroy, b destroy, d destroy, c destroy", Tracer.Take());
    }

    [Fact]
    public void Hooks_may_switch_add_move_and_destroy_objects_of_the_very_subtree()
    {
        var hooks = new Dictionary<string, Action>();
        var (a, b, c, d) = Tree(hooks);
        // The acts interfere with the walk itself: c is switched off before its turn and on again
        // during the enabling, a new child appears, d dies in its own creation and b moves under
        // c.
        hooks["a create"] = () => c.SetActive(false);
        hooks["b create"] = () => Make("new", b);
        hooks["d create"] = () => d.Destroy();
        hooks["a enable"] = () => c.SetActive(true);
        hooks["b enable"] = () => b.SetParent(c);

        a.SetActive(true);

        // c is created late, inside a's enable hook. d is never enabled, so later it gets a
        // destroy without a disable.
        Assert.Equal("a create, b create, new create, new enable, d create, a enable, c create, c enable, b enable, b moved, new moved",
            Tracer.Take());
        FrameLoop.RunFrames(1);
        Assert.Equal("a start, b start, new start, c start, d destroy", Tracer.Take());
        a.SetActive(false);
        // The order follows the new shape a (c (b (new))).
        Assert.Equal("a disable, c disable, b disable, new disable", Tracer.Take());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_hooks_do_to_their_tree_each_component_gets_its_own_in_turn(int seed)
    {
        // The fixed seed makes a failing run repeatable.
        var random = new Random(seed);
        var faults = new List<string>();
        // An exception thrown by a component can end in the log instead of reaching the test, so
        // the asserts inside hooks count only if no entry is left at the end.
        Log.Written += entry => faults.Add(entry.Text);
        var tracers = new List<Tracer>();
        var deeds = 0;
        for (var round = 0; round < 100; round++)
        {
            tracers.Clear();
            // No deeds while the tree is being built; Meddle returns before it picks from a list
            // that may still be empty.
            deeds = 0;
            var root = new SceneObject("root", active: false);
            for (var i = 0; i < 3; i++)
                Add(Add(Add(root)));
            // Hooks call Meddle, which may trigger further hooks that call it again. The budget
            // bounds that recursion as well as the number of objects added.
            deeds = 40;
            root.SetActive(true);
            for (var frame = 0; frame < 5; frame++)
            {
                Meddle();
                FrameLoop.RunFrames(1);
                // IsAlive stands first because a destroyed tracer may have no Owner to ask.
                Assert.All(tracers, tracer =>
                    Assert.Equal(tracer.IsAlive() && tracer.Enabled && tracer.Owner.IsActive, tracer.IsActiveAndEnabled));
                Assert.All(root.GetComponentsInChildren<Tracer>(includeInactive: true), tracer => Assert.True(tracer.IsAlive()));
            }
            root.Destroy();
            FrameLoop.RunFrames(1);

            // Groups the hooks by label, in the order they ran. Moves are left out since they may
            // come at any point. ToLookup evaluates at once, so the trace can be cleared straight
            // after.
            var trace = Tracer.Trace.Select(line => line.Split(' ')).Where(line => line[1] != "moved")
                .ToLookup(line => line[0], line => line[1]);
            Tracer.Take();
            // Create comes first and destroy last, every enable is closed by a disable, and start
            // comes at most once, directly after an enable. "create enable disable destroy"
            // passes, "create enable destroy" does not. A tracer that was never created has no
            // lines and so no group.
            Assert.All(trace, hooks => Assert.Matches(
                "^create (enable disable )*(enable start disable (enable disable )*)?destroy$", string.Join(' ', hooks)));
            Assert.DoesNotContain(tracers, tracer => tracer.IsAlive());
        }
        Assert.Empty(faults);

        SceneObject Add(SceneObject parent)
        {
            var made = new SceneObject("o", parent);
            made.AddComponent<Tracer>(tracer =>
            {
                // The count before adding is unique within the round and contains no space, which
                // the splitting of the trace relies on.
                tracer.Label = $"{tracers.Count}";
                tracer.Then = hook =>
                {
                    // The flag must already be true in enable and start and already false in
                    // disable and destroy. A move may happen in either state.
                    Assert.True(hook == "moved" || tracer.IsActiveAndEnabled == (hook is "enable" or "start"), hook);
                    Meddle();
                    // Checked after meddling, which may just have switched the object or component
                    // on: enabling has to wait until the create hook has returned.
                    Assert.False(hook == "create" && tracer.IsActiveAndEnabled, "enabled inside its creation");
                };
                tracers.Add(tracer);
            });
            return made;
        }

        void Meddle()
        {
            if (deeds-- <= 0)
                return;
            var (one, other) = (tracers[random.Next(tracers.Count)], tracers[random.Next(tracers.Count)]);
            // Picks may already be destroyed and have lost their owner.
            if (one.Owner == null || other.Owner == null)
                return;
            // Weights out of twelve: four switch an object, three a component, one each adds,
            // destroys an object or destroys a component, and two move.
            switch (random.Next(12))
            {
                case < 4: one.Owner.SetActive(!one.Owner.ActiveSelf); break;
                case < 7: one.Enabled = !one.Enabled; break;
                case 7: Add(one.Owner); break;
                case 8: one.Owner.Destroy(); break;
                case 9: one.Destroy(); break;
                default:
                    // Moving an object below itself or its own descendant would close a loop. Each
                    // object carries one tracer, so different tracers mean different owners.
                    if (one != other && !other.Owner.IsBelow(one.Owner))
                        one.Owner.SetParent(other.Owner);
                    break;
            }
        }
    }

    [Fact]
    public void What_was_destroyed_leaves_its_siblings_at_once_and_what_never_ran_gets_no_hook()
    {
        var (a, b, c, d) = Tree();
        b.Destroy();
        // b is already destroyed, so its child goes with it and this move must not bring d back
        // under a.
        d.SetParent(a);
        Assert.Equal([c], a.Children);
        Assert.Equal(0, c.SiblingIndex);
        Assert.Equal(["a", "c"], a.GetComponentsInChildren<Tracer>(includeInactive: true).Select(tracer => tracer.Label));
        Assert.Empty(a.GetComponentsInChildren<Tracer>());

        a.Destroy();
        FrameLoop.RunFrames(1);
        Assert.Equal("", Tracer.Take());
    }

    [Fact]
    public void Companions_come_first_and_only_when_they_are_missing()
    {
        var owner = new SceneObject();
        owner.AddComponent<Accompanied>();
        // The second one finds the Witness already there and adds none.
        owner.AddComponent<Accompanied>();
        Assert.Equal([typeof(Witness), typeof(Accompanied), typeof(Accompanied)], owner.Components.Select(part => part.GetType()));
    }

    [Companion(typeof(Witness))]
    sealed class Accompanied : Component;

    [Fact]
    public void A_component_created_disabled_is_created_but_not_enabled()
    {
        var owner = new SceneObject("o");
        var tracer = owner.AddComponent<Tracer>(t => (t.Label, t.Enabled) = ("t", false));
        FrameLoop.RunFrames(1);
        Assert.Equal("t create", Tracer.Take());
        Assert.False(tracer.IsActiveAndEnabled);

        tracer.Enabled = true;
        tracer.Destroy();
        // The component is gone from its owner at once, though its last hooks run with the frame.
        // It gets no start, having died before one.
        Assert.Null(owner.GetComponent<Tracer>());
        FrameLoop.RunFrames(1);
        Assert.Equal("t enable, t disable, t destroy", Tracer.Take());
    }

    [Fact]
    public void Last_hooks_see_their_whole_subtree_alive_and_others_do_not()
    {
        var owner = new SceneObject("o");
        var child = new SceneObject("child", owner);
        child.AddComponent<Witness>();
        var seen = false;
        // Inside the destroy hook the owner still finds the living Witness below it, while the
        // search from outside, after Destroy, already finds nothing.
        owner.AddComponent<Tracer>(t => t.Then = hook => seen |= hook == "destroy" && t.Owner.GetComponentInChildren<Witness>().IsAlive());
        owner.Destroy();
        Assert.Null(Scenes.FindComponent<Witness>(includeInactive: true));
        FrameLoop.RunFrames(1);
        Assert.True(seen);
        Assert.False(child.IsAlive());
    }

    sealed class Witness : Component;

    [Fact]
    public void Updates_run_by_execution_order_and_then_as_components_came_alive()
    {
        var calls = new List<string>();
        // Added first but run last: its execution order outweighs the order of arrival.
        new SceneObject().AddComponent<Late>(c => c.Call = () => calls.Add("late"));
        new SceneObject().AddComponent<Plain>(c => c.Call = () => calls.Add("first"));
        // Throws between two others to show that one failing update is logged with its component
        // and does not stop the rest.
        var broken = new SceneObject().AddComponent<Plain>(c => c.Call = () => throw new InvalidOperationException("broken"));
        new SceneObject().AddComponent<Plain>(c => c.Call = () => calls.Add("second"));
        LogEntry? logged = null;
        Log.Written += entry => logged = entry;

        FrameLoop.RunFrames(1);

        Assert.Equal(["first", "second", "late"], calls);
        Assert.Same(broken, logged?.Owner);
    }

    class Plain : Component
    {
        public Action Call = () => { };
        protected internal override void OnUpdate() => Call();
    }

    [ExecutionOrder(999)]
    sealed class Late : Plain;
}
