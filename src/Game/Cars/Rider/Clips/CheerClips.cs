/*
 * Builds the animator layer that plays over the riding once the rider has his place. The int
 * parameter "Cheer" selects the state by its index, and each state fades the layer in on the
 * ground and out in the air. The clips are all derived from the upright posture passed in, so that
 * whatever a clip leaves alone stays as he rides.
 */
using Dova.Engine.Animation;
using static Dova.CharacterMeta.States;

namespace Dova.CharacterMeta;

/// <summary>What a rider thinks of his place; the value of the animator's "Cheer".</summary>
public enum Cheer { None, BothArms, FistPump, Wave, Shrug }

/// <summary>The rider after the finish line.</summary>
static class CheerClips
{
    /// <param name="upright">How he rides with a straight back.</param>
    public static AnimatorLayer Layer(Posture upright)
    {
        // The order has to follow the Cheer enum, since the index becomes the value that is
        // compared: Wave is 3 and cheers[3]. None has a state as well, so that 0 leads out of a
        // cheer.
        AnimatorState[] cheers =
            [new("None"), State(BothArms(upright)), State(FistPump(upright)), State(Wave(upright)), State(Shrug(upright))];
        // He holds on again in the air, and a loser doesn't sulk for ever.
        foreach (var cheer in cheers)
            cheer.Behaviours = [new LayerWeightByBoolSMB { layerName = "Cheer", boolParam = "IsGrounded", blendInSeconds = 0.3f }];
        // This counts on Shrug being last, and has to come after the loop, which would otherwise
        // replace the behaviours. Back at 0, the parameter leads to "None".
        cheers[^1].Behaviours = [.. cheers[^1].Behaviours, new ResetIntParameterBehaviour { parameterName = "Cheer", resetDelay = 6 }];
        return new("Cheer", cheers) { AnyState = [.. cheers.Select((cheer, value) => To(cheer.Name, 0.35f, Equal("Cheer", value)))] };
    }

    public static AnimationClip BothArms(Posture upright)
    {
        var high = upright.Moved(0, 0.03f, 0) with
        {
            Pelvis = upright.Pelvis with { X = 0 }, Chest = new(-12, 0, 0), Head = new(-22, 0, 0),
            Hands = Limb.Free(0.42f, 0.76f, -0.02f), Elbows = new(1, -0.4f, -0.3f),
        };
        // Moving down by 0.03 takes back the rise in high, so the hips bounce between that and the
        // height of riding.
        var low = high.Moved(0, -0.03f, 0, chest: 12, head: 16) with { Hands = Limb.Free(0.40f, 0.56f, 0.10f) };
        // One loop holds two bounces, the chest leaning 7 degrees to one side on the first and to
        // the other on the second.
        return RiderClip.Loop("Both arms", 1.3f, high with { Chest = new(-12, 0, 7) }, low, high with { Chest = new(-12, 0, -7) }, low);
    }

    static AnimationClip FistPump(Posture upright)
    {
        // Only the left arm is given a new place; the right hand stays where upright has it.
        var up = upright with { Chest = new(20, 14, -8), Head = new(-16, -10, 0), LeftHand = Limb.Free(-0.24f, 0.80f, 0.18f),
            LeftElbow = new(-1, -0.4f, 0.2f) };
        var down = up.Moved(0, -0.01f, 0, chest: 14, head: 26) with { LeftHand = Limb.Free(-0.30f, 0.42f, 0.30f),
            LeftElbow = new(-0.5f, -1, 0) };
        return RiderClip.Loop("Fist pump", 0.55f, up, down);
    }

    /// <summary>Over his shoulder, to those behind.</summary>
    static AnimationClip Wave(Posture upright)
    {
        var back = upright with { Chest = new(18, 42, 0), Head = new(-4, 108, 0), RightElbow = new(0.7f, -1, -0.5f) };
        return RiderClip.Loop("Wave", 0.5f,
            back with { RightHand = Limb.Free(0.56f, 0.56f, -0.08f) }, back with { RightHand = Limb.Free(0.30f, 0.72f, -0.10f) });
    }

    static AnimationClip Shrug(Posture upright)
    {
        var asking = upright with
        {
            Pelvis = upright.Pelvis with { X = 0 }, Chest = new(0, 0, 0), Head = new(0, 10, 16),
            Hands = Limb.Free(0.48f, 0.34f, 0.12f), Elbows = new(0.2f, -1, -0.4f),
        };
        // Taken from upright, not from asking, so the hands go back to where he rides. The last
        // poses then turn the head from side to side.
        var slumped = upright with { Chest = new(44, 0, 0), Head = new(52, 0, 0) };
        return RiderClip.Loop("Shrug", 3.2f, asking, asking.Looking(0, -10, -14) with { Hands = Limb.Free(0.50f, 0.42f, 0.12f) }, asking,
            slumped, slumped.Looking(50, 26), slumped.Looking(50, -26), slumped.Looking(50, 20));
    }
}
