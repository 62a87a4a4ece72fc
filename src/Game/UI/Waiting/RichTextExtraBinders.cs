using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Vell;

namespace Dova.Common.VellExtensions;

/// <summary>Sets the margins of a text: left, top, right, bottom.</summary>
public abstract class TextMarginBinder : ComponentBinder
{
    public BindingInfo margin = BindingInfo.Variable<Vector4>();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<Vector4>(margin).OnChanged(sides => Set(new Edges(sides.X, sides.W, sides.Z, sides.Y)));
    }

    protected abstract void Set(Edges sides);
}

[Companion(typeof(RichText))]
public sealed class RichTextUIExtraBinder : TextMarginBinder
{
    protected override void Set(Edges sides) => GetComponent<RichText>()!.Margin = sides;
}

/// <summary>A text in the world has no box: margins move its middle as they would move that of a box.</summary>
[Companion(typeof(WorldText))]
public sealed class RichTextExtraBinder : TextMarginBinder
{
    Vector3 shift;

    protected override void Set(Edges sides)
    {
        var wanted = new Vector3(sides.Left - sides.Right, sides.Bottom - sides.Top, 0) / 2;
        Transform.LocalPosition += wanted - shift;
        shift = wanted;
    }
}
