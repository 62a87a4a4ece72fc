using Dova.Engine;

namespace Dova.Common;

/// <summary>Lets its children go to the top of the scene, where each moves at its own cost.</summary>
public sealed class FlattenHierarchy : Component
{
    protected override void OnCreate()
    {
        for (var i = Owner.Children.Count - 1; i >= 0; i--)
            Owner.Children[i].SetParent(null);
    }
}
