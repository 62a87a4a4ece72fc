namespace Dova.Engine.Input;

/// <summary>Something on the screen that moves a control as a device would, such as a stick for the thumb.</summary>
public abstract class OnScreenControl : Component
{
    /// <summary>The control it moves, such as "screen/steering".</summary>
    public string path = "";

    protected void SendValueToControl(Vector2 value)
    {
        if (path.Length > 0)
            Control.Find(path).Set(value);
    }

    protected void SendValueToControl(float value) => SendValueToControl(new Vector2(value, 0));

    protected internal override void OnDisable() => SendValueToControl(Vector2.Zero);
}
