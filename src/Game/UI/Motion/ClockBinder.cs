/*
 * Splits one bound float into three texts whenever it changes, going through whole hundredths so
 * that the parts agree.
 */
using Dova.Engine.Interface;
using Vell;

namespace Dova.UI.Motion;

/// <summary>Shows seconds on three texts: 1, :23 and .45.</summary>
public sealed class ClockBinder : ComponentBinder
{
    public BindingInfo time = BindingInfo.Variable<float>();
    public RichText minutes = null!;
    public RichText seconds = null!;
    public RichText hundredths = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<float>(time).OnChanged(Show);
    }

    void Show(float value)
    {
        // The cast cuts off smaller fractions: 83.5 gives 8350, hence 1 minute, 23 seconds and 50
        // hundredths.
        var all = (int)(value * 100);
        minutes.Text = Numerals.Of(all / 6000);
        seconds.Text = Numerals.OfSeconds(all / 100 % 60);
        hundredths.Text = Numerals.OfHundredths(all % 100);
    }
}
