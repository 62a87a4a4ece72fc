using Dova.Engine;
using Vell;

namespace Dova.UI.Components;

/// <summary>Tells in every frame where it lies, in shares of the screen from the lower left corner.</summary>
public sealed class ScreenCoordsProvider : Component
{
    public event Action<Vector2>? CoordsUpdated;

    protected override void OnLateUpdate() => CoordsUpdated?.Invoke(Transform.Position.AsVector2() / new Vector2(Screen.Width, Screen.Height));
}

[Companion(typeof(ScreenCoordsProvider))]
public sealed class ScreenCoordsProviderBinder : ComponentBinder
{
    public BindingInfo coordsChanged = BindingInfo.Command<Vector2>();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterCommand<Vector2>(coordsChanged).AddExecuteTrigger(execute => GetComponent<ScreenCoordsProvider>()!.CoordsUpdated += execute);
    }
}
