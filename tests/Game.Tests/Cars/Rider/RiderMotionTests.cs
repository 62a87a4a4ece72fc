/*
 * Checks how a seated rider moves: his reach, his clips, his fall from the bike and the layers of
 * his animator. Seat puts a male body into a vehicle's socket and binds it, and the tests then
 * move a grip, blow up the bike or run frames. The ragdoll tests follow one rider from the seat
 * into the simulation and back, or to his end with the vehicle. The animator tests need no bike
 * and drive bare animators through their parameters.
 */
using Dova.CharacterMeta;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Physics;
using Dova.Riding;

namespace Dova.Game.Tests;

public sealed class RiderMotionTests : IDisposable
{
    readonly TestBike bike = TestBike.On(Course.Lanes);

    public RiderMotionTests() => RiderTemplates.Register();

    public void Dispose() => App.Reset();

    [Fact]
    public void A_grip_that_is_out_of_reach_draws_the_body_after_it_and_stretches_no_arm()
    {
        var body = Seat(bike.Mount("bike_blaze"));
        var (arm, pelvis) = (body.RightArm, body.Pelvis.Position);
        // The two bones together are the longest the arm can be without stretching.
        var length = Vector3.Distance(arm.Upper.Position, arm.Lower.Position) + Vector3.Distance(arm.Lower.Position, arm.End.Position);
        arm.Effector.Target!.Position += body.Transform.Forward * 0.3f;
        body.Solve();

        Assert.InRange(Vector3.Distance(arm.End.Position, arm.Effector.Target.Position), 0, 0.01f);
        // Between 95 and 100 percent of its length the arm is almost straight, so the rest of the
        // way to the grip has to come from the pelvis.
        Assert.InRange(Vector3.Distance(arm.Upper.Position, arm.End.Position), 0.95f * length, length);
        Assert.True(Vector3.Dot(body.Pelvis.Position - pelvis, body.Transform.Forward) > 0.05f);
    }

    [Fact]
    public void No_clip_flips_a_limb_from_one_frame_to_the_next()
    {
        var rider = new Mannequin(Mannequin.Wearing("MaleBody"));
        var body = rider.Holder.GetComponentInChildren<FullBodyIK>()!;
        Transform[] bones = [.. ((IKLimb[])[body.LeftArm, body.RightArm, body.LeftLeg, body.RightLeg]).Select(limb => limb.Upper)];
        foreach (var state in RiderAnimators.LockerRoom.Layers[0].States)
        {
            rider.Animator.Play(state.Name);
            // Lets the new state take hold first, so that the change from the previous clip is not
            // taken for a flip.
            FrameLoop.RunFrames(1);
            for (var frame = 0; frame < state.Clip!.Length * 60; frame++)
            {
                var before = Array.ConvertAll(bones, bone => bone.Rotation);
                FrameLoop.RunFrames(1);
                Assert.All(bones.Zip(before), pair =>
                    Assert.True(MathF.Abs(Quaternion.Dot(pair.First.Rotation, pair.Second)) > 0.95f, state.Name));
            }
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_thrown_rider_is_in_the_simulation_only_until_he_is_back_even_when_his_vehicle_was_changed_meanwhile(bool changes)
    {
        var rig = bike.Mount("bike_blaze", "scooter_blaze");
        var body = Seat(rig);
        var (health, parts) = (bike.Scope.Resolve<CarHealth>(), body.Owner.GetComponentsInChildren<RigidBody>());
        // Taken while he is seated, since the simulation moves the parts and Recover has to bring
        // them back to exactly these places.
        var places = parts.ConvertAll(part => part.Transform.LocalPosition);
        health.IsInvincible = false;
        health.Explode(null);
        FrameLoop.RunFrames(90);
        Assert.Null(body.Owner.Parent);
        Assert.All(parts, part => Assert.True(part.Enabled && !part.IsKinematic));
        foreach (var knee in (Transform[])[body.LeftLeg.Lower, body.RightLeg.Lower])
            Assert.InRange(Vector3.Transform(-Vector3.UnitY, knee.LocalRotation).Z, -1, 0.15f);

        if (changes)
            bike.Rigs.ChangeVehicleRig(VehicleType.Scooter, useTransition: false);
        health.Recover();
        // He returns to the socket he was seated in, even when the scooter has become the current
        // vehicle.
        Assert.Same(rig.CharacterSocket.Owner, body.Owner.Parent);
        Assert.Equal(places, parts.ConvertAll(part => part.Transform.LocalPosition));
        Assert.DoesNotContain(parts, part => part.Enabled);
    }

    [Fact]
    public void Another_rider_takes_the_place_of_the_first_and_none_outlives_his_vehicle()
    {
        var rig = bike.Mount("bike_blaze");
        var (first, second) = (Seat(rig), Seat(rig));
        Assert.False(first.IsAlive());
        // A thrown rider has left the vehicle's hierarchy, so destroying the vehicle would not
        // take him along by itself.
        second.GetComponent<RagdollController>()!.ActivateRagdoll();
        rig.Owner.Destroy();
        FrameLoop.RunFrames(2);
        Assert.False(second.IsAlive());
    }

    [Fact]
    public void Each_rider_has_his_own_behaviours_a_layer_fades_from_where_it_is_and_a_shrug_ends()
    {
        var (early, late) = (Scooter(), Scooter());
        early.SetInt(RiderAnimators.CheerParameter, (int)Cheer.Shrug);
        // Four seconds pass before the second shrug and three after it. At the check the first is
        // 7 seconds old and over, while the second is 3 seconds old and still running, which fails
        // if the two animators share a timer.
        FrameLoop.RunFrames(40, 0.1);
        late.SetInt(RiderAnimators.CheerParameter, (int)Cheer.Shrug);
        FrameLoop.RunFrames(30, 0.1);
        Assert.Equal((0, (int)Cheer.Shrug), (early.GetInt(RiderAnimators.CheerParameter), late.GetInt(RiderAnimators.CheerParameter)));

        late.SetBool("IsGrounded", false);
        FrameLoop.RunFrames(1, 0.06);
        Assert.Equal(0.5f, late.GetLayerWeight(3), 0.01f);
        late.SetBool("IsGrounded", true);
        FrameLoop.RunFrames(1, 0.06);
        // The weight goes on from 0.5 to 0.6, so a fade that is turned round starts from the
        // current weight and not from either end.
        Assert.Equal(0.6f, late.GetLayerWeight(3), 0.01f);

        static Animator Scooter() => new SceneObject().AddComponent<Animator>(animator => animator.Controller = RiderAnimators.Scooter);
    }

    /// <summary>
    /// Speed is 1, so "yes" holds and the inverted "no" does not. Conditions that are off are
    /// ignored, but a list with nothing else gives 0 even under And. A condition without a
    /// parameter name does not hold, although it is inverted too.
    /// </summary>
    [Theory]
    [InlineData(LayerWeightByConditionsSMB.CombineMode.And, "yes yes off", 1)]
    [InlineData(LayerWeightByConditionsSMB.CombineMode.And, "no yes", 0)]
    [InlineData(LayerWeightByConditionsSMB.CombineMode.And, "off", 0)]
    [InlineData(LayerWeightByConditionsSMB.CombineMode.Or, "no yes no", 1)]
    [InlineData(LayerWeightByConditionsSMB.CombineMode.Or, "no nameless", 0)]
    public void Conditions_switch_a_layer(LayerWeightByConditionsSMB.CombineMode mode, string conditions, float weight)
    {
        var behaviour = new LayerWeightByConditionsSMB { combineMode = mode, blendInSeconds = 0, blendOutSeconds = 0 };
        behaviour.conditions = [.. conditions.Split(' ').Select(kind => new LayerCondition
        {
            type = LayerCondition.ConditionType.Float, parameter = kind == "nameless" ? "" : "Speed", enabled = kind != "off", invert =
                kind != "yes",
        })];
        // The upper layer starts at 0.5, so both 0 and 1 prove that the behaviour has set it. With
        // blend times of zero this happens without a frame being run.
        var animator = new SceneObject().AddComponent<Animator>(made => made.Controller = new AnimatorController
        {
            Parameters = [new("Speed", ParameterKind.Float, 1)],
            Layers = [new("Base", new AnimatorState("Only") { Behaviours = [behaviour] }), new("Over") { Weight = 0.5f }],
        });
        Assert.Equal(weight, animator.GetLayerWeight(1));
    }

    /// <summary>
    /// The rider has to be under the socket before he is bound. Binding another one to the same rig
    /// removes the first.
    /// </summary>
    static FullBodyIK Seat(VehicleRig rig)
    {
        var rider = Templates.Instantiate(Templates.Find("Riders/MaleBody")!, rig.CharacterSocket.Owner);
        rig.BindCharacter(rider);
        return rider.GetComponent<FullBodyIK>()!;
    }
}
