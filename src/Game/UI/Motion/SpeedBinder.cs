using Dova.Engine;
using Dova.Engine.Interface;
using Vell;

namespace Dova.UI.Motion;

/// <summary>Writes metres a second as kilometres an hour. The number runs after the speed instead of jumping with it.</summary>
[Companion(typeof(RichText))]
public sealed class SpeedBinder : ComponentBinder
{
    const float KilometresAnHour = 3.6f;
    const float SmoothTime = 0.1f;

    public BindingInfo speed = BindingInfo.Variable<float>();
    RichText text = null!;
    float target;
    float shown;
    float change;

    protected override void OnCreate()
    {
        base.OnCreate();
        text = GetComponent<RichText>()!;
        RegisterVariable<float>(speed).OnChanged(value => target = value * KilometresAnHour);
    }

    protected override void OnUpdate()
    {
        shown = Smooth.Damp(shown, target, ref change, SmoothTime, Time.DeltaTime);
        text.Text = Numerals.Of((int)MathF.Round(shown));
    }
}
