/*
 * Fades the weight of an animator layer towards 1 or 0 while the state that carries the behaviour
 * is active. Entering the state and each update first resolve the layer, then ask the subclass
 * through IsOn. A changed answer makes StartBlend record a new start and target, and the updates
 * move phase from 0 to 1 between them. One subclass reads a single bool parameter, the other
 * combines a list of LayerCondition.
 */
using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.CharacterMeta;

/// <summary>Blends a layer in while something holds, and out when it no longer does.</summary>
public abstract class LayerWeightSMB : StateBehaviour
{
    public string layerName = "";

    /// <summary>Counts when no layer has the name.</summary>
    public int layerIndex = 1;

    public float blendInSeconds = 0.1f, blendOutSeconds = 0.12f;
    public AnimationCurve? inCurve = AnimationCurve.Linear(0, 0, 1, 1), outCurve = AnimationCurve.Linear(0, 0, 1, 1);
    public bool useUnscaledTime;

    int resolvedLayer = -1;
    float phase, startWeight, targetWeight, invDuration;

    public override void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (Resolve(animator))
            StartBlend(animator, IsOn(animator));
    }

    public override void OnStateUpdate(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (!Resolve(animator))
            return;
        var isOn = IsOn(animator);
        // The target tells which way the last blend went, so an unchanged answer carries on with
        // it. A blend without duration has already set its weight in StartBlend, which leaves
        // nothing to move here.
        if (isOn != targetWeight > 0 && !StartBlend(animator, isOn))
            return;
        phase = Math.Min(1, phase + (useUnscaledTime ? Time.UnscaledDeltaTime : Time.DeltaTime) * invDuration);
        var share = (targetWeight > startWeight ? inCurve : outCurve)?.Evaluate(phase) ?? phase;
        animator.SetLayerWeight(resolvedLayer, Numbers.Lerp(startWeight, targetWeight, share));
    }

    protected abstract bool IsOn(Animator animator);

    bool Resolve(Animator animator)
    {
        // A layer once found is kept. While the animator has no layers the index stays negative,
        // and the next update tries again.
        if (resolvedLayer < 0 && layerName.Length > 0)
            resolvedLayer = animator.GetLayerIndex(layerName);
        if (resolvedLayer < 0 && animator.LayerCount > 0)
            resolvedLayer = Math.Clamp(layerIndex, 0, animator.LayerCount - 1);
        return resolvedLayer >= 0;
    }

    /// <summary>False when it takes no time, and is over.</summary>
    bool StartBlend(Animator animator, bool isOn)
    {
        // The blend starts from the weight that the layer has now, so turning round halfway makes
        // no jump. With 0.1 seconds invDuration is 10, and a frame of 0.02 seconds adds 0.2 to
        // phase: five frames in all.
        var seconds = isOn ? blendInSeconds : blendOutSeconds;
        (phase, startWeight, targetWeight) = (0, animator.GetLayerWeight(resolvedLayer), isOn ? 1 : 0);
        invDuration = 1 / Math.Max(seconds, 0.0001f);
        if (seconds <= 0)
            animator.SetLayerWeight(resolvedLayer, startWeight = targetWeight);
        return seconds > 0;
    }
}

public sealed class LayerWeightByBoolSMB : LayerWeightSMB
{
    public string boolParam = "";

    int? boolHash;

    protected override bool IsOn(Animator animator) => animator.GetBool(boolHash ??= Animator.Hash(boolParam));
}

public sealed class LayerWeightByConditionsSMB : LayerWeightSMB
{
    public enum CombineMode { And, Or }

    /// <summary>Without any that is enabled the layer is off.</summary>
    public List<LayerCondition?>? conditions = [];

    public CombineMode combineMode;

    protected override bool IsOn(Animator animator)
    {
        if (conditions == null)
            return false;
        var holds = false;
        // Or stops at the first condition that is true, And at the first that is false, so holds
        // ends as the deciding result, or as the last one if none decided.
        foreach (var condition in conditions)
            if (condition is { enabled: true } && (holds = condition.Evaluate(animator)) == (combineMode == CombineMode.Or))
                break;
        return holds;
    }
}
