using Vell;

namespace Dova.Subscenes;

/// <summary>Has the shot beside it keep its subject where the screen leaves room for it.</summary>
public sealed class FramingBinder : ComponentBinder
{
    public BindingInfo screenCoords = BindingInfo.Variable<Vector2>();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<Vector2>(screenCoords).OnChanged(coords => GetComponent<LocationShot>()!.screenPlace = coords);
    }
}
