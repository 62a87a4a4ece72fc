using Dova.Engine;

namespace Dova.Common;

public static class TransformUtils
{
    /// <summary>The first object of that name (or path) below; direct children come before deeper ones.</summary>
    public static Transform? FindRecursively(this Transform? transform, string? name)
    {
        if (transform == null || string.IsNullOrEmpty(name))
            return null;
        if (transform.Owner.Find(name) is { } child)
            return child.Transform;
        foreach (var below in transform.Owner.Children)
            if (below.Transform.FindRecursively(name) is { } found)
                return found;
        return null;
    }

    /// <summary>The names from the top of the hierarchy down to the object.</summary>
    public static string GetFullPath(this Transform? transform) => transform?.Owner.Path ?? "<null>";
}
