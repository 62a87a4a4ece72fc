using Dova.Engine;
using Dova.Engine.Input;

namespace Dova.UI.Components;

/// <summary>Switches on the element for the device that was last used.</summary>
public sealed class DeviceSwitch : Component
{
    /// <summary>In the order of <see cref="InputDevice"/>.</summary>
    public SceneObject?[] elements = [];

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate()
    {
        for (var i = 0; i < elements.Length; i++)
            elements[i]?.SetActive(i == (int)Devices.InUse);
    }
}
