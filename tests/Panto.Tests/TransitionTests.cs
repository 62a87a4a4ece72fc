/*
 * Tests the transitions that bring views in and out, alone, combined, and when a view is shown or
 * hidden again halfway. Some tests call Prepare, which sets the starting look, and then Animate,
 * which returns a task that ends with the movement. Others go through a view's Show and Hide and
 * check its state. Nothing moves unless frames are run, so each test drives time itself, through
 * the shared stage or the frame loop. The target object carries the transitions and other helper
 * components.
 */
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Interface;
using Panto.Tweening;
using Vell;

namespace Panto.Tests;

public class TransitionTests
{
    /// <summary>
    /// Half of the fade's default length, so alpha should stand at 0.5 after one frame this long.
    /// </summary>
    const float Half = 0.15f;

    /// <summary>
    /// Must stay above target: fields are set in this order, and the Stage constructor resets the
    /// app.
    /// </summary>
    readonly Stage stage = new();
    readonly SceneObject target = new Element("Target");

    [Fact]
    public void A_fade_out_runs_from_1_to_0()
    {
        var fade = target.AddComponent<FadeCanvasGroupTransition>(fade => fade.fadeType = FadeCanvasGroupTransition.FadeType.Out);
        fade.Prepare(target.Transform);
        // Fetched after Prepare, as the test adds no CanvasGroup to the target itself.
        var group = target.GetComponent<CanvasGroup>()!;
        Assert.Equal(1, group.Alpha);
        var end = fade.Animate(target.Transform);
        FrameLoop.RunFrames(1, Half);
        Assert.Equal(0.5f, group.Alpha, 3);
        // The extra 0.01 carries the fade past its end at 0.3 seconds, so rounding cannot leave it
        // unfinished.
        FrameLoop.RunFrames(1, Half + 0.01);
        Assert.Equal((0, true), (group.Alpha, end.IsCompleted));
    }

    /// <summary>
    /// The parts last 0.3, 0.2 and 0.3 seconds: side by side the longest decides, one after another
    /// they add up to 0.8.
    /// </summary>
    [Theory]
    [InlineData(false, 0.3)]
    [InlineData(true, 0.8)]
    public void Composites_end_with_their_last_part(bool inSequence, double seconds)
    {
        List<ComponentTransition> parts =
        [
            target.AddComponent<FadeCanvasGroupTransition>(),
            target.AddComponent<WaitTransition>(wait => wait.time = new(true, 0.2f)),
            target.AddComponent<ScaleTransition>(scale => (scale.destiny, scale.duration) = (Vector3.One, 0.3f)),
        ];
        ComponentTransition composite = inSequence
            ? target.AddComponent<SequentialTransition>(sequence => sequence.transitions = parts)
            : target.AddComponent<ParallelTransition>(parallel => parallel.transitions = parts);
        composite.Prepare(target.Transform);
        // Prepare has to reach the last part of a sequence too, or the target would stand at full
        // size until the scaling had its turn.
        Assert.Equal(Vector3.Zero, target.Transform.LocalScale);
        var end = composite.Animate(target.Transform);
        // Stops 0.05 short of the end, then goes 0.1 beyond it: for the sequence at 0.75 and 0.9
        // seconds.
        stage.Run(seconds - 0.05);
        Assert.False(end.IsCompleted);
        stage.Run(0.15);
        Assert.True(end.IsCompletedSuccessfully);
        Assert.Equal(Vector3.One, target.Transform.LocalScale);
    }

    [Fact]
    public void A_hide_that_a_show_overtakes_ends_and_starts_nothing_more()
    {
        var home = stage.Add<Home>(0.1f);
        // The hide becomes a wait of 0.3 seconds followed by the 0.1 second fade that Add gave the
        // view.
        home.HideTransition = target.AddComponent<SequentialTransition>(sequence =>
            sequence.transitions = [target.AddComponent<WaitTransition>(wait => wait.time = new(true, 0.3f)), home.HideTransition!]);
        stage.Run(Stage.Frame);
        home.Show();
        stage.Run(0.2);
        var hide = home.Hide();
        // The second show comes 0.1 seconds into the wait, when the fade out has not begun.
        stage.Run(0.1);
        home.Show();
        // Long enough for wait and fade to have run out, so a fade started by the old hide would
        // show in the alpha below.
        stage.Run(1);
        // The overtaken hide must still complete its task, or whoever awaits it would hang and
        // input could stay blocked.
        Assert.True(hide.IsCompletedSuccessfully && home.Owner.ActiveSelf && stage.IsOpen);
        Assert.Equal(1, home.GetComponent<CanvasGroup>()!.Alpha);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_view_that_comes_back_without_a_fade_while_it_fades_is_seen(bool grows)
    {
        var home = stage.Add<Home>(0.2f);
        stage.Run(Stage.Frame);
        home.Show(Transition.Null);
        home.Hide();
        // Halfway through the 0.2 second fade, so alpha is between 1 and 0 when the view comes
        // back.
        stage.Run(0.1);

        // Neither choice is a fade, so the alpha left by the broken-off hide has to be put back by
        // other means.
        home.Show(grows ? target.AddComponent<ScaleTransition>(scale => (scale.destiny, scale.duration) = (Vector3.One, 0.3f)) : Transition.Null);
        stage.Run(1);

        Assert.True(home.Owner.ActiveSelf);
        Assert.Equal(1, home.GetComponent<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void A_bound_widget_is_gone_at_once_at_first_and_fades_later()
    {
        var home = stage.Add<Home>(0.2f);
        stage.Run(Stage.Frame);
        home.Show(Transition.Null);
        var model = new Model();
        target.AddComponent<ViewModelComponent>().ViewModel = model;
        target.AddComponent<WidgetBinder>(binder =>
        {
            binder.widget = home;
            binder.show.To(target.GetComponent<ViewModelComponent>()!, nameof(Model.IsOpen));
        });
        // No frame has run since the binder was added: the first value, false, closes the view
        // without its fade.
        Assert.Equal(WidgetState.Closed, home.State);
        model.IsOpen.Value = true;
        stage.Run(0.3);
        model.IsOpen.Value = false;
        // Later changes use the fade, so the view is still on its way out here and is off after
        // 0.3 seconds.
        Assert.Equal(WidgetState.Hiding, home.State);
        stage.Run(0.3);
        Assert.False(home.Owner.ActiveSelf);
    }

    [Fact]
    public void A_picker_plays_the_entry_of_the_other_window()
    {
        // The two origins serve as labels: Prepare puts the target at the origin's scale, so X
        // tells which transition was picked.
        var (plain, toGarage) = (target.AddComponent<ScaleTransition>(scale => scale.origin = new(1)),
            target.AddComponent<ScaleTransition>(scale => scale.origin = new(2)));
        var picker = target.AddComponent<WindowTransitionPicker>(picker =>
        {
            picker.DefaultTransition = plain;
            picker.transitions = [new() { window = typeof(Garage), transition = toGarage }];
        });
        Assert.Equal(2, OriginFor(new WindowTransitionData(stage.Add<Garage>())));
        // Data that names no window, asked for right after Garage, still gives 2 and not the
        // default.
        Assert.Equal(2, OriginFor(new TransitionData()));
        Assert.Equal(1, OriginFor(new WindowTransitionData(stage.Add<Home>())));
        // A window that is not listed and a null window both fall back to the default.
        Assert.Equal(1, OriginFor(new WindowTransitionData(null)));

        float OriginFor(TransitionData data)
        {
            picker.SelectTransition(data).Prepare(target.Transform);
            return target.Transform.LocalScale.X;
        }
    }

    [Fact]
    public void Fed_transitions_slide_a_view_and_wait_for_a_flag_and_an_animation()
    {
        var model = new Model();
        var source = target.AddComponent<ViewModelComponent>(component => component.ViewModel = model);
        var home = stage.Add<Home>();
        var ride = new AnimatorController { Layers = [new AnimatorLayer("Base", new AnimatorState("Ride", new AnimationClip("Ride", 0.5f)))] };
        home.Owner.AddComponent<Animator>(animator => animator.Controller = ride);
        // The view gets no show transition from Add, so the slide seen below has to come from this
        // feeder.
        home.Owner.AddComponent<TransitionFeeder>(feeder => feeder.showTransition = target.AddComponent<SequentialTransition>(all => all.transitions =
        [
            target.AddComponent<MoveRectTransition>(move => (move.anchoredOrigin, move.anchoredDestiny) = (new(-100, 0), new(20, 0))),
            target.AddComponent<AnimatorTransition>(animation => animation.stateName = "Ride"),
            target.AddComponent<WaitForTrueTransition>(wait => wait.valueToCheck.To(source, nameof(Model.IsOpen))),
        ]));
        home.Owner.SetActive(true);
        home.Owner.SetActive(false);
        var place = home.Transform.Rectangle!;

        home.Show();
        // The view must stand at its origin before a frame has run, or it would flash at its old
        // place.
        Assert.Equal(-100, place.AnchoredPosition.X);
        stage.Run(0.4);
        Assert.Equal(20, place.AnchoredPosition.X);
        stage.Run(1);
        // After 1.4 seconds the slide and the clip of 0.5 are over, so the flag alone holds the
        // view in Showing.
        Assert.Equal(WidgetState.Showing, home.State);
        model.IsOpen.Value = true;
        stage.Run(0.1);
        Assert.Equal(WidgetState.Idle, home.State);
    }

    [Fact]
    public void A_transition_that_fails_is_logged_and_the_view_still_leaves()
    {
        var home = stage.Add<Home>();
        home.Show();
        home.Hide(new Broken());
        // Checked without running a frame: the failure must not leave the view stuck in Hiding.
        Assert.Equal((WidgetState.Closed, false), (home.State, home.Owner.ActiveSelf));
        Assert.Contains("broken", Assert.Single(stage.Messages));
    }

    [Fact]
    public void Tweens_are_killed_by_id_and_with_their_target()
    {
        var values = new float[2];
        // Linear from 0 to 10 in one second, so each value is near 5 when the tweens are stopped
        // after half a second.
        Tween.To(() => 0, value => values[0] = value, 10, 1).SetEase(Ease.Linear).SetId("one");
        var other = Tween.To(() => 0, value => values[1] = value, 10, 1).SetEase(Ease.Linear).SetId(target);
        stage.Run(0.5);
        // Kill returns how many tweens it stopped, so the same id gives 0 further down.
        Assert.Equal(1, Tween.Kill("one"));
        // The second tween has the target as its id and must stop when that is destroyed; 0.1
        // seconds more would take it to about 6, outside the range below.
        target.Destroy();
        stage.Run(0.1);
        Assert.Equal(0, Tween.Kill("one"));
        stage.Run(1);
        Assert.All(values, value => Assert.InRange(value, 4.5f, 5.5f));
        Assert.False(other.IsPlaying);

        // A tween of no length still has to set its end value, by the next frame.
        Tween.To(() => 0, value => values[0] = value, 7, 0);
        FrameLoop.RunFrames(1);
        Assert.Equal(7, values[0]);
    }

    sealed class Broken : ITransition
    {
        public void Prepare(Transform target) { }

        /// <summary>
        /// Throws in the call itself and returns no task, so a caller cannot rely on awaiting alone
        /// to meet the error.
        /// </summary>
        public Task Animate(Transform target) => throw new InvalidOperationException("broken");

        public void Cleanup(Transform target) { }
    }
}
