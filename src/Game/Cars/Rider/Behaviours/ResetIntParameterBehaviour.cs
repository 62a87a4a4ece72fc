/*
 * Starts a count at the first update that finds the parameter other than 0, and writes 0 once
 * resetDelay seconds have gone by; entering the state drops a running count.
 */
using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.CharacterMeta;

/// <summary>Takes a parameter back to 0 a while after it was set.</summary>
public sealed class ResetIntParameterBehaviour : StateBehaviour
{
    public string parameterName = "";
    public float resetDelay = 2;

    float timer;
    bool isCounting;

    public override void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer) => (timer, isCounting) = (0, false);

    public override void OnStateUpdate(Animator animator, AnimatorStateInfo state, int layer)
    {
        // A running count doesn't read the parameter again, so a new value set meanwhile doesn't
        // restart it.
        if (!isCounting && animator.GetInt(Animator.Hash(parameterName)) == 0)
            return;
        timer = (isCounting ? timer : 0) + Time.DeltaTime;
        isCounting = timer < resetDelay;
        if (!isCounting)
            animator.SetInt(parameterName, 0);
    }
}
