namespace Weftline;

/// <summary>How a segment's frame carries a template: turned with the road, or sheared so that uprights stay upright.</summary>
public enum RacetrackTransformType { Rotate, Shear }

/// <summary>A piece of road, wall or rail, modelled along its own z, that is copied along the track.</summary>
public sealed class RacetrackMeshTemplate : Component
{
    /// <summary>Measures the extent along z from the main mesh instead of taking <see cref="MinZ"/> and <see cref="MaxZ"/>.</summary>
    public bool AutoMinMaxZ = true;
    public float MinZ = -1;
    public float MaxZ = 1;
    public RacetrackTransformType XZAxisTransform;

    /// <summary>The topmost components of the type: below one of them the search ends. Objects switched off count too.</summary>
    public List<T> FindSubtrees<T>() where T : Component
    {
        var found = new List<T>();
        Search(Owner, found);
        return found;

        static void Search(SceneObject at, List<T> found)
        {
            if (at.GetComponent<T>() is { } component)
            {
                found.Add(component);
                return;
            }
            foreach (var child in at.Children)
                Search(child, found);
        }
    }

    /// <summary>From the subtree's space into the template's: the root's frame with its scale, without its place and rotation.</summary>
    public Matrix4x4 GetTemplateFromSubtreeMatrix(Component subtree) =>
        RacetrackUtil.GetAncestorFromDescendentMatrix(this, subtree) * Matrix4x4.CreateScale(Transform.WorldScale);

    /// <summary>
    /// Components of the type on an object of a template or copy and on all below it that are switched on. A template is never alive,
    /// so only the switches of the objects themselves count.
    /// </summary>
    internal static List<T> FindSwitchedOn<T>(SceneObject root) where T : class
    {
        var found = new List<T>();
        Search(root, found);
        return found;

        static void Search(SceneObject at, List<T> found)
        {
            at.GetComponents(found);
            foreach (var child in at.Children)
                if (child.ActiveSelf)
                    Search(child, found);
        }
    }
}
