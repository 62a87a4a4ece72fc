namespace Dova.Engine.Animation;

/// <summary>How far an animator's state is.</summary>
/// <param name="NameHash">By <see cref="Animator.Hash"/>.</param>
/// <param name="NormalizedTime">1 when it has been played once; loops count on.</param>
public readonly record struct AnimatorStateInfo(int NameHash, float NormalizedTime, float Length)
{
    /// <summary>Whether it is the state of that name.</summary>
    public bool IsName(string name) => NameHash == Animator.Hash(name);
}
