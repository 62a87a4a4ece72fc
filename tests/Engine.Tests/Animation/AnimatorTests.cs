/*
 * Checks the animator on a small tree, Door/Frame/Wing, whose wing is moved by the clips. xUnit
 * creates the class anew for each test, so each starts from a reset application and its own
 * controller. The tests set parameters or play a state, advance time by fixed frames, and then
 * read the wing's transform. Doorman, on the same object as the animator, collects what clip
 * events and the state behaviour report.
 */
using Dova.Engine.Animation;

namespace Dova.Engine.Tests.Animation;

public sealed class AnimatorTests
{
    const double Frame = 0.1;
    const float Tolerance = 0.01f;

    readonly SceneObject door;
    readonly SceneObject wing;
    readonly Animator animator;
    readonly Doorman doorman;

    public AnimatorTests()
    {
        App.Reset();
        door = new SceneObject("Door");
        wing = new SceneObject("Wing", new SceneObject("Frame", door));
        doorman = door.AddComponent<Doorman>();
        animator = door.AddComponent<Animator>(animator => animator.Controller = DoorController());
    }

    [Fact]
    public void Parameters_lead_from_state_to_state_and_states_blend()
    {
        FrameLoop.RunFrames(2, Frame);
        Assert.True(animator.GetCurrentState().IsName("Closed"));
        animator.SetTrigger("Open");
        // 0.3 s into a blend of 0.5 s, the wing has only part of the clip's turn.
        FrameLoop.RunFrames(3, Frame);
        Assert.True(animator.IsInTransition());
        Assert.InRange(wing.Transform.LocalEulerAngles.Y, 1, 60);
        // Now 1.5 s have passed since the trigger. Both the blend and the clip of 1 s are over,
        // and the clip doesn't loop, so the wing rests at 90 degrees and each event was heard
        // once.
        FrameLoop.RunFrames(12, Frame);
        Assert.True(animator.GetCurrentState().IsName("Opening"));
        Assert.Equal(90, wing.Transform.LocalEulerAngles.Y, 0.1f);
        Assert.Equal(["enter Opening", "Creak", "Knock loud"], doorman.Heard);

        // The trigger is used up, and the flag alone doesn't open the door again.
        animator.SetBool("IsShut", true);
        // The exit time of 1 has been reached already, so the blend of 0.2 s fits well into this
        // second. Closed has no clip, and the wing returns to its own pose.
        FrameLoop.RunFrames(10, Frame);
        Assert.True(animator.GetCurrentState().IsName("Closed"));
        Assert.Equal(0, wing.Transform.LocalEulerAngles.Y, Tolerance);
    }

    [Fact]
    public void Layers_lie_over_each_other_by_weight()
    {
        animator.Play("Opening", normalizedTime: 1);
        animator.SetLayerWeight(1, 0.5f);
        // After 0.5 s the jolt is at its peak of 2, and half the weight makes it 1. The turn of
        // the base layer stays whole.
        FrameLoop.RunFrames(5, Frame);
        Assert.Equal(90, wing.Transform.LocalEulerAngles.Y, 0.1f);
        Assert.Equal(1, wing.Transform.LocalPosition.Y, Tolerance);
        animator.SetLayerWeight(1, 0);
        // With no weight the offset is gone within a frame, so additive poses must not pile up on
        // the transform.
        FrameLoop.RunFrames(1, Frame);
        Assert.Equal(0, wing.Transform.LocalPosition.Y, Tolerance);
    }

    [Fact]
    public void A_parameter_mixes_neighbouring_clips_and_another_sets_the_speed()
    {
        animator.SetFloat("Wind", 0.25f);
        animator.SetFloat("Pace", 2);
        animator.Play("Swinging");
        // Five frames of 0.05 s at double pace make 0.5 of the clip. A wind of 0.25 lies a quarter
        // of the way from size 1 to size 2, hence 1.25.
        FrameLoop.RunFrames(5, Frame / 2);
        Assert.Equal(0.5f, animator.GetCurrentState().NormalizedTime, Tolerance);
        Assert.Equal(1.25f, wing.Transform.LocalScale.X, Tolerance);
    }

    [Fact]
    public void Without_posing_it_goes_on_unseen_and_catches_up_at_once()
    {
        animator.IsPosing = false;
        animator.Play("Opening");
        FrameLoop.RunFrames(5, Frame);
        Assert.Equal(0, wing.Transform.LocalEulerAngles.Y, Tolerance);
        Assert.Contains("Creak", doorman.Heard);
        // No frame runs between this and the next line, so the pose must be there at once. At 0.5
        // s it is near 45 degrees.
        animator.IsPosing = true;
        Assert.InRange(wing.Transform.LocalEulerAngles.Y, 20, 70);
    }

    [Fact]
    public void A_running_animator_allocates_nothing()
    {
        animator.SetFloat("Wind", 0.5f);
        animator.SetFloat("Pace", 1);
        // A fade of 60 s is still under way after the warm-up of 1 s, so blending is warmed up
        // too.
        animator.CrossFade("Swinging", 60);
        // Room for the entry that Announcer adds, or the list's own growth would be counted.
        doorman.Heard.Capacity = 10;
        for (var i = 0; i < 100; i++)
            animator.Advance(0.01f);
        var before = GC.GetAllocatedBytesForCurrentThread();
        animator.Play("Closed");
        animator.SetTrigger("Open");
        // These 0.2 s take in the transition and the state's entry, but end before the "Creak" at
        // 0.3 s.
        for (var i = 0; i < 20; i++)
            animator.Advance(0.01f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Rebinding_keeps_parameters_and_what_has_left_the_tree_is_left_alone()
    {
        animator.SetFloat("Wind", 0.5f);
        animator.Rebind();
        Assert.Equal(0.5f, animator.GetFloat(Animator.Hash("Wind")));

        // The clip still names Frame/Wing, but the wing is no longer below the door and must keep
        // its rotation.
        wing.SetParent(null);
        animator.Play("Opening");
        FrameLoop.RunFrames(5, Frame);
        Assert.Equal(Quaternion.Identity, wing.Transform.LocalRotation);
    }

    [Fact]
    public void A_way_from_anywhere_does_not_begin_its_own_state_again_and_an_additive_layer_can_be_overdone()
    {
        // Wind is 0, so the condition holds in every frame. Without the rule under test, Opening
        // would be entered again and again.
        animator.Controller!.Layers[0].AnyState = [new("Opening", new Condition("Wind", Comparison.Less, 9)) { Duration = 0 }];
        animator.Rebind();
        animator.SetLayerWeight(1, 2);
        FrameLoop.RunFrames(5, Frame);
        Assert.Single(doorman.Heard, "enter Opening");
        // The peak of 2 at 0.5 s times a weight of 2, which shows that weights aren't cut off at
        // 1.
        Assert.Equal(4, wing.Transform.LocalPosition.Y, Tolerance);
    }

    /// <summary>
    /// Builds a new controller on each call, because a test changes the layers of its own.
    /// </summary>
    static AnimatorController DoorController() => new()
    {
        Parameters =
        [
            new("Open", ParameterKind.Trigger), new("IsShut", ParameterKind.Bool), new("Wind", ParameterKind.Float),
            new("Pace", ParameterKind.Float, 1),
        ],
        Layers =
        [
            new("Base",
                new("Closed") { Transitions = [new("Opening", new Condition("Open")) { Duration = 0.5f }] },
                new("Opening", Turn())
                {
                    Transitions = [new("Closed", new Condition("IsShut")) { Duration = 0.2f, ExitTime = 1 }],
                    Behaviours = [new Announcer()],
                },
                new("Swinging") { Blend = [new(0, Grow("Still", 1)), new(1, Grow("Storm", 2))], BlendParameter = "Wind", SpeedParameter = "Pace" }),
            new("Jolt", new AnimatorState("Jolting", new AnimationClip("Jolt", 1, isLooping: true)
                .Animate("Frame/Wing", TrackChannel.Position, (0, new(5, 0, 0)), (0.5f, new(5, 2, 0)), (1, new(5, 0, 0))))) { Weight = 0, IsAdditive = true },
        ],
    };

    /// <summary>
    /// "Nowhere" matches no object, so every test that plays this clip also shows that a missing
    /// target is put up with.
    /// </summary>
    static AnimationClip Turn() => new AnimationClip("Turn", 1)
        .Animate("Frame/Wing", TrackChannel.Rotation, (0, Vector3.Zero), (1, new(0, 90, 0)))
        .Animate("Nowhere", TrackChannel.Scale, (0, Vector3.Zero))
        .Call(0.3f, "Creak").Call(1, "Knock", "loud");

    /// <summary>
    /// Both keys are equal, so the scale depends on the blend alone and not on the time.
    /// </summary>
    static AnimationClip Grow(string name, float size) =>
        new AnimationClip(name, 1, isLooping: true).Animate("Frame/Wing", TrackChannel.Scale, (0, new(size)), (1, new(size)));

    sealed class Announcer : StateBehaviour
    {
        public override void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer) =>
            animator.GetComponent<Doorman>()!.Heard.Add(state.IsName("Opening") ? "enter Opening" : "enter ?");
    }

    sealed class Doorman : Component
    {
        public List<string> Heard { get; } = [];

        public void Knock(string how) => Heard.Add($"Knock {how}");

        void Creak() => Heard.Add("Creak");
    }
}
