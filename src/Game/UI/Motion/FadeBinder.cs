using Dova.Engine;
using Dova.Engine.Interface;
using Vell;

namespace Dova.UI.Motion;

/// <summary>Fades its element in and out with a flag. It stays switched on, so its pictures needn't be drawn anew in a race.</summary>
[Companion(typeof(CanvasGroup))]
public sealed class FadeBinder : ComponentBinder
{
    const float Seconds = 0.2f;

    public BindingInfo flag = BindingInfo.Variable<bool>();

    /// <summary>Shown while the flag is false.</summary>
    public bool isInverted;

    CanvasGroup group = null!;
    bool isSet;
    bool isNew;

    /// <summary>0 to 1.</summary>
    public float Presence => group.Alpha;

    /// <summary>A change within the next frame shows at once.</summary>
    internal void SkipNext() => isNew = true;

    protected override void OnCreate()
    {
        base.OnCreate();
        group = GetComponent<CanvasGroup>()!;
        RegisterVariable<bool>(flag).OnChanged(value => isSet = value);
    }

    protected override void OnEnable()
    {
        (isSet, isNew) = (false, true);
        base.OnEnable();
    }

    protected override void OnLateUpdate()
    {
        group.Alpha = Numbers.MoveTowards(group.Alpha, isSet != isInverted ? 1 : 0, isNew ? 1 : Time.UnscaledDeltaTime / Seconds);
        isNew = false;
    }
}
