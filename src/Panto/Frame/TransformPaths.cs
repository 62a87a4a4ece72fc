using Dova.Engine;

namespace Panto;

/// <summary>Where an object is in its scene.</summary>
public static class TransformPaths
{
    /// <summary>From the root down to the transform itself; appended to the list if one is given.</summary>
    public static List<Transform> GetPath(this Transform transform, List<Transform>? listToUse = null)
    {
        listToUse ??= [];
        transform.Parent?.GetPath(listToUse);
        listToUse.Add(transform);
        return listToUse;
    }

    /// <summary>The names along the path, with a slash between each two.</summary>
    public static string PathToString(this Transform transform) => string.Join('/', transform.GetPath().Select(step => step.Owner.Name));
}
