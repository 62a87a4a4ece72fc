/*
 * Calls a punch on the transform when a bound integer changes, comparing it with the last value
 * seen.
 */
using Dova.Engine;
using Dova.Engine.Tweening;
using Vell;

namespace Dova.UI.Motion;

/// <summary>Lets its element jump when a number changes while it is shown.</summary>
public sealed class PunchBinder : ComponentBinder
{
    public BindingInfo number = BindingInfo.Variable<int>();
    public float amount = 0.3f;
    int? last;

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<int>(number).OnChanged(value =>
        {
            // The first value after creation or disabling has nothing to differ from, so it is
            // only remembered.
            if (last != null && last != value)
                Transform.Punch(amount, 0.3f);
            last = value;
        });
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        last = null;
    }
}
