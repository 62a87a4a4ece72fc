/*
 * Hands each change of a bound flag to the SlidingRow on the same object, which it looks up once
 * at creation.
 */
using Dova.Engine;
using Vell;

namespace Dova.UI.Motion;

[Companion(typeof(SlidingRow))]
public sealed class FoldBinder : ComponentBinder
{
    public BindingInfo isFolded = BindingInfo.Variable<bool>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var row = GetComponent<SlidingRow>()!;
        RegisterVariable<bool>(isFolded).OnChanged(value => row.isFolded = value);
    }
}
