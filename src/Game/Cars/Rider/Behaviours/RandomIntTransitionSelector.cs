using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.CharacterMeta;

/// <summary>Draws, on entering a state, which of its ways out will be taken.</summary>
public sealed class RandomIntTransitionSelector : StateBehaviour
{
    public const string DEFAULT_PARAMETER = "TransitionIndex";

    static readonly RandomSource Dice = new(Environment.TickCount);

    public string parameter = "";

    /// <summary>Both can be drawn.</summary>
    public int minIndex, maxIndex;

    public override void OnStateEnter(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (string.IsNullOrEmpty(parameter))
            parameter = DEFAULT_PARAMETER;
        animator.SetInt(parameter, Dice.Range(minIndex, maxIndex + 1));
    }
}
