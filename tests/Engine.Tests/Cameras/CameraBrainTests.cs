using Dova.Engine.Cameras;
using Dova.Engine.Rendering;

namespace Dova.Engine.Tests.Cameras;

public sealed class CameraBrainTests
{
    const float Frame = 1 / 60f;

    readonly CameraBrain brain;
    readonly Transform target;

    public CameraBrainTests()
    {
        App.Reset();
        brain = new SceneObject("Camera").AddComponent<CameraBrain>();
        target = new SceneObject("Target").Transform;
    }

    [Fact]
    public void The_highest_priority_is_live_and_among_equals_the_live_camera_stays()
    {
        var first = Add("First", 10, Vector3.Zero);
        FrameLoop.RunFrames(1);
        var second = Add("Second", 10, Vector3.One);
        FrameLoop.RunFrames(1);
        Assert.Same(first, brain.ActiveVirtualCamera);

        second.Priority = 11;
        FrameLoop.RunFrames(1);
        Assert.Same(second, brain.ActiveVirtualCamera);
        Assert.Equal(Vector3.One, brain.Transform.Position);

        second.Owner.SetActive(false);
        FrameLoop.RunFrames(1);
        Assert.Same(first, brain.ActiveVirtualCamera);
    }

    [Fact]
    public void A_blend_that_is_interrupted_goes_on_from_where_it_is()
    {
        brain.Blends = [new CameraBlend { Seconds = 1 }];
        var home = Add("Home", 10, Vector3.Zero);
        FrameLoop.RunFrames(1);
        var away = Add("Away", 20, new Vector3(60, 0, 0));
        var last = 0f;
        var fastest = 0f;
        for (var i = 0; i < 130; i++)
        {
            if (i == 20)
                away.Priority = 0;
            if (i == 30)
                Add("Side", 30, new Vector3(0, 30, 0));
            FrameLoop.RunFrames(1, Frame);
            fastest = Math.Max(fastest, MathF.Abs(brain.Transform.Position.X - last));
            last = brain.Transform.Position.X;
            Assert.Equal(i < 89, brain.IsBlending);
        }

        Assert.True(fastest < 2, $"jumped by {fastest}");
        Assert.Equal(new Vector3(0, 30, 0), brain.Transform.Position);
        Assert.NotSame(home, brain.ActiveVirtualCamera);
    }

    [Fact]
    public void A_camera_that_nobody_looked_through_starts_where_it_wants_to_be()
    {
        var follower = Add("Follower", 10, Vector3.Zero, Vector3.One);
        FrameLoop.RunFrames(5);
        var other = Add("Other", 20, Vector3.Zero);
        FrameLoop.RunFrames(5);
        target.Position = new Vector3(500, 0, 0);
        other.Priority = 0;
        FrameLoop.RunFrames(1);

        Assert.Same(follower, brain.ActiveVirtualCamera);
        Assert.Equal(target.Position + new Vector3(0, 2, -6), brain.Transform.Position);
    }

    /// <summary>Nothing takes the place of the last level's camera while the picture is switched off.</summary>
    [Fact]
    public void Only_cameras_that_are_gone_are_forgotten()
    {
        var last = Add("Last", 10, Vector3.One);
        FrameLoop.RunFrames(1);
        brain.Enabled = false;
        brain.ForgetGone();
        Assert.Same(last, brain.ActiveVirtualCamera);

        last.Owner.Destroy();
        FrameLoop.RunFrames(2);
        brain.ForgetGone();
        Assert.Null(brain.ActiveVirtualCamera);
        Assert.Equal(Vector3.One, brain.Transform.Position);
    }

    [Fact]
    public void What_extensions_add_never_piles_up()
    {
        var camera = Add("Camera", 10, Vector3.Zero);
        camera.Owner.AddComponent<Widener>();
        FrameLoop.RunFrames(100);

        Assert.Equal(65, brain.GetComponent<CameraComponent>()!.FieldOfView);
        Assert.Equal(Vector3.UnitX, brain.Transform.Position);
    }

    /// <summary>Trailing by the same way at any frame rate is what keeps a fast target still in the picture.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void Trails_an_even_target_by_an_even_way(int rate)
    {
        Add("Follower", 10, Vector3.Zero, new Vector3(0, 0, 0.46f));
        for (var i = 0; i < rate * 2; i++)
        {
            // No two frames are of one length.
            var frame = (i % 2 == 0 ? 0.7f : 1.3f) / rate;
            target.Position += Vector3.UnitZ * (40 * frame);
            FrameLoop.RunFrames(1, frame);
        }

        Assert.Equal(-6 - 4, brain.Transform.Position.Z - target.Position.Z, 0.01f);
    }

    [Fact]
    public void Up_is_where_the_override_says()
    {
        var camera = Add("Camera", 10, Vector3.Zero, Vector3.Zero);
        camera.LookAt = target;
        camera.Owner.AddComponent<Composer>();
        target.Rotation = Rotations.Euler(0, 0, 180);
        brain.WorldUpOverride = target;
        FrameLoop.RunFrames(1);

        Assert.True(brain.Transform.Up.Y < -0.9f);
    }

    [Fact]
    public void Composer_puts_the_target_at_its_place_of_the_picture()
    {
        var camera = Add("Camera", 10, Vector3.Zero, Vector3.Zero);
        camera.LookAt = target;
        camera.Owner.AddComponent<Composer>(composer => composer.ScreenPosition = new Vector2(0.3f, 0.4f));
        FrameLoop.RunFrames(1);

        var point = brain.GetComponent<CameraComponent>()!.WorldToViewportPoint(target.Position);
        Assert.Equal(0.3f, point.X, 0.01f);
        Assert.Equal(0.4f, point.Y, 0.01f);
    }

    [Fact]
    public void Impulses_shake_and_die_down()
    {
        var camera = Add("Camera", 10, Vector3.Zero);
        camera.Owner.AddComponent<ImpulseListener>();
        new SceneObject("Bang").AddComponent<ImpulseSource>().GenerateImpulse(1);
        var most = 0f;
        for (var i = 0; i < 40; i++)
        {
            FrameLoop.RunFrames(1, Frame);
            most = Math.Max(most, brain.Transform.Position.Length());
        }

        Assert.InRange(most, 0.1f, 1);
        Assert.Equal(Vector3.Zero, brain.Transform.Position);
    }

    [Fact]
    public void Noise_quickens_without_a_jump()
    {
        var noise = Add("Camera", 10, Vector3.Zero).Owner.AddComponent<CameraNoise>(n =>
            n.Position = [new NoiseWave { Frequency = 2, Amplitude = Vector3.One }]);
        var last = Vector3.Zero;
        var most = 0f;
        for (var i = 0; i < 600; i++)
        {
            noise.FrequencyGain = i < 300 ? 1 : 3;
            FrameLoop.RunFrames(1, Frame);
            if (i > 0)
                Assert.True(Vector3.Distance(last, brain.Transform.Position) < 0.6f);
            last = brain.Transform.Position;
            most = Math.Max(most, last.Length());
        }

        Assert.InRange(most, 0.3f, 1.8f);
    }

    VirtualCamera Add(string name, int priority, Vector3 position, Vector3? damping = null)
    {
        var owner = new SceneObject(name, active: false);
        owner.Transform.Position = position;
        var camera = owner.AddComponent<VirtualCamera>(c => c.Priority = priority);
        if (damping is { } seconds)
        {
            camera.Follow = target;
            owner.AddComponent<FollowOffset>(follow => follow.Damping = seconds);
        }
        owner.SetActive(true);
        return camera;
    }

    sealed class Widener : CameraExtension
    {
        protected internal override void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
        {
            if (stage != CameraStage.Finalize)
                return;
            state.Lens.FieldOfView += 5;
            state.RawPosition += Vector3.UnitX;
        }
    }
}
