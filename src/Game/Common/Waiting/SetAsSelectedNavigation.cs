using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.Helpers;

/// <summary>Keys and gamepad start from this control whenever it appears.</summary>
public sealed class SetAsSelectedNavigation : Component
{
    protected override void OnEnable() => EventSystem.Selected = Owner;
}
