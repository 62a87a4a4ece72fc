using Dova.Engine;
using Dova.Engine.Interface;
using Vell;

namespace Dova.UI.Motion;

/// <summary>Writes a whole number without allocating, and lets it jump when it changes while it is shown.</summary>
[Companion(typeof(RichText))]
public sealed class NumberBinder : ComponentBinder
{
    const float PunchSeconds = 0.3f;

    public BindingInfo number = BindingInfo.Variable<int>();

    /// <summary>The part of its size by which it swells.</summary>
    public float punch;

    RichText text = null!;
    bool hasNumber;
    float punchLeft;

    protected override void OnCreate()
    {
        base.OnCreate();
        text = GetComponent<RichText>()!;
        RegisterVariable<int>(number).OnChanged(Show);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        hasNumber = false;
        Swell(0);
    }

    protected override void OnUpdate()
    {
        if (punchLeft > 0)
            Swell(Math.Max(0, punchLeft - Time.UnscaledDeltaTime / PunchSeconds));
    }

    void Show(int value)
    {
        text.Text = Numerals.Of(value);
        // A change in the middle of a jump goes on from the size that it has.
        if (hasNumber && punch > 0)
            punchLeft = Math.Max(punchLeft, 1 - punchLeft);
        hasNumber = true;
    }

    void Swell(float left)
    {
        punchLeft = left;
        Transform.LocalScale = new Vector3(1 + punch * 4 * left * (1 - left));
    }
}
