namespace Dova.Engine.Input;

/// <summary>While one is enabled every <see cref="InputAction"/> is at rest: keys and gamepads belong to the interface in front.</summary>
public sealed class InputMute : Component
{
    static readonly HashSet<InputMute> Live = [];

    static InputMute() => App.Resetting += Live.Clear;

    internal static bool IsOn => Live.Count > 0;

    protected internal override void OnEnable() => Live.Add(this);

    protected internal override void OnDisable() => Live.Remove(this);
}
