/*
 * Runs tutorials, and the parts they are made of, to see that they follow each other, release what
 * they held and end. Start swaps the game's list of tutorials for the given ones before the boot.
 * Lesson wraps a flow graph in a Recipe and notes its id in runs when the graph is built, so runs
 * shows the order of play. The tests of control groups, hints and fades work on bare scene objects
 * after App.Reset and need no game.
 */
using Dova.Engine;
using Dova.Engine.Flows;
using Dova.Engine.Interface;
using Dova.Inputs;
using Dova.Restrictions;
using Dova.Tutorial;
using Dova.Tutorial.Actions;
using Dova.Tutorial.Controls;
using Dova.Tutorial.UI;

namespace Dova.Game.Tests;

public sealed class TutorialTests
{
    readonly List<string> runs = [];

    [Fact]
    public void Due_tutorials_follow_each_other_and_one_that_fails_is_passed_over_once()
    {
        using var game = Start(
            Lesson("disabled", () => Ending(true), isEnabled: false),
            Lesson("gated", () => Ending(true), gate: new IsTutorialCompletedRestriction { TutorialId = "never" }),
            Lesson("fails", () => Ending(false)),
            Lesson("succeeds", () => Ending(true)));
        TestGame.Run(0.5f);
        // The disabled and the gated one do not run. "fails" is passed over so that "succeeds"
        // gets its turn, and is then tried once more before the controller gives up.
        Assert.Equal(["fails", "succeeds", "fails"], runs);

        runs.Clear();
        game.Restart();
        TestGame.Run(0.5f);
        // The success was saved and is not repeated after the restart, while the failed one is due
        // again.
        Assert.Equal(["fails"], runs);
        Assert.False(game.Resolve<TutorialController>().IsActive);
    }

    [Fact]
    public void A_fault_after_a_highlight_leaves_no_lock_fade_or_slow_motion()
    {
        // Control names are regular expressions, so the unclosed "(" makes the second state throw.
        // By then the first has faded the screen, blocked the input, slowed time to 0.1 and locked
        // the other controls.
        using var game = Start(Lesson("broken", () => new(
            new FlowState("Lock", new ShowFadeScreen(), new InputControllerAction(false), new ChangeTimeScale(0.1f, 0),
                new HighlightControl("^MainMenu/Garage$"), new WaitForControlAction("^MainMenu/Garage$")).Then("Break"),
            new FlowState("Break", new ShowControl("(")))));
        game.Expect(() => Scenes.FindComponent<HighlightPointer>() != null, 2, "pointer");
        var store = (ILockable)ControlsRegistry.FindControl("MainMenu/Store")!;
        Assert.True(store.IsLocked());
        Assert.True(game.Resolve<RestrictionsProcessor>().IsPassed(new IsTutorialActiveRestriction { TutorialId = "broken" }));

        // This click is what the first state waits for, so it leads straight into the broken one.
        game.Click("Garage tab");
        game.Click("Store tab");

        Assert.Single(game.Faults);
        // Normal speed and working acceleration show that the fault undid what the first state had
        // set.
        Assert.Equal((1, true), (game.Resolve<Dova.Common.TimeScale.TimeScaleController>().TimeScale, game.Resolve<CarInputsProvider>().IsAccelerationActive));
    }

    [Fact]
    public void Groups_reach_later_controls_count_their_locks_and_restore_what_they_found()
    {
        App.Reset();
        var (first, second) = (new LockAllControlsGroup(), new LockAllControlsGroup());
        // The groups are registered before the element exists, so it has to pick them up when it
        // appears.
        ControlsRegistry.Register(first);
        ControlsRegistry.Register(second);
        ControlsRegistry.Register(ControlsGroup.Of<IHighlightable>("^a$", (control, isOn) => control.SetHighlighted(isOn)));
        var element = new Element("a").With<Canvas>(own => own.SortOrder = 5).With<Button>().Control("a").Get(out Button button).Get(out Canvas canvas);
        FrameLoop.RunFrames(3);
        Assert.Equal((false, 1000), (button.Enabled, canvas.SortOrder));

        ControlsRegistry.Unregister(first);
        // Unregistering the same group twice must release one lock only. The button stays disabled
        // because the second group still holds it.
        ControlsRegistry.Unregister(first);
        Assert.False(button.Enabled);
        ControlsRegistry.ClearGroups();
        FrameLoop.RunFrames(1);

        // The highlight had raised the canvas to 1000 and given it a raycaster. Once the groups
        // are gone, its own order of 5 is back and the raycaster is removed.
        Assert.Equal((true, false, 5), (button.Enabled, canvas.OverrideSorting, canvas.SortOrder));
        Assert.Null(element.Object.GetComponent<GraphicRaycaster>());
    }

    [Fact]
    public void A_tutorial_in_code_runs_to_its_end()
    {
        Templates.Register("Tutorials/Example", () => new SceneObject().AddComponent<ExampleTutorialFlowController>().Owner);
        using var game = Start(new TutorialData { Id = "example",
            TutorialAsset = new ComponentFlowAsset { Resource = new() { resourcePath = "Tutorials/Example" } } });
        Assert.True(game.Resolve<TutorialController>().IsActive);
        game.Expect(() => !game.Resolve<TutorialController>().IsActive, 7, "end");
        // Reaching its end makes this tutorial inactive, but does not count it as completed.
        Assert.False(game.Resolve<TutorialController>().IsTutorialCompleted("example"));
    }

    [Fact]
    public void An_idle_hint_comes_soon_at_first_and_later_after_a_press()
    {
        App.Reset(new ManualClock());
        var hint = new SceneObject();
        new SceneObject().AddComponent<HideTutorial>(idle => idle.tutorialObjects = [hint]);
        // Time adds up over the calls: hidden at 1.9 seconds and shown at 2.1. After the press it
        // is hidden at 4.8 and shown at 5.1. Select is lazy but keeps the order, so each wait
        // starts where the last one ended.
        Assert.Equal([false, true], new[] { 1.9f, 0.2f }.Select(IsShownAfter));
        TestGame.ClickAt(default);
        Assert.Equal([false, true], new[] { 4.8f, 0.3f }.Select(IsShownAfter));

        bool IsShownAfter(float seconds)
        {
            TestGame.Run(seconds);
            return hint.IsActive;
        }
    }

    [Fact]
    public void A_shared_fade_stays_until_the_last_has_let_it_go()
    {
        App.Reset(new ManualClock());
        new Element("Fade").With<Image>().Get(out Image image).With<HighlighterFadeScreen>(fade => fade.image = image);
        image.Color = image.Color.WithAlpha(0);
        // The first Unuse has no user to release and must leave no debt, or the next Use would not
        // bring the fade. After it the users number 1, 2, 1 and 0, so only the last step clears
        // the screen.
        Action[] steps = [HighlighterFadeScreen.Unuse, HighlighterFadeScreen.Use, HighlighterFadeScreen.Use,
            HighlighterFadeScreen.Unuse, HighlighterFadeScreen.Unuse];
        Assert.Equal([0, 0.6f, 0.6f, 0.6f, 0], steps.Select(step =>
        {
            step();
            // Long enough for the fade to settle before its alpha is read.
            TestGame.Run(0.6f);
            return image.Color.A;
        }));
    }

    static FlowGraph Ending(bool success) => new(new FlowState("End").Ends(success));

    /// <summary>
    /// The list is replaced on the asset itself, so the game finds the new tutorials when it asks
    /// for the same config.
    /// </summary>
    static TestGame Start(params TutorialData[] tutorials) => new(save: TestGame.After(3),
        prepare: () => Assets.Require<TutorialsConfig>("configs/flow/TutorialsConfig").Tutorials = tutorials);

    TutorialData Lesson(string id, Func<FlowGraph> recipe, bool isEnabled = true, IRestriction? gate = null) => new()
    {
        Id = id,
        IsEnabled = isEnabled,
        Restrictions = gate == null ? null : [gate],
        TutorialAsset = new Recipe(() =>
        {
            // Noted when the flow asks for its graph, so a tutorial that is held back leaves no
            // trace.
            runs.Add(id);
            return recipe();
        }),
    };

    sealed class Recipe(Func<FlowGraph> recipe) : ITutorialFlowAsset
    {
        public ITutorialFlowController Create()
        {
            // The recipe is set while the owner is being added, before the controller that plays
            // the flow joins the object. In the persistent scene the flow outlives a change of
            // level.
            var flow = new SceneObject().AddComponent<FlowOwner>(owner => owner.Recipe = recipe).Owner;
            Scenes.Move(flow, Scenes.Persistent);
            return flow.AddComponent<FSMFlowController>();
        }
    }
}
