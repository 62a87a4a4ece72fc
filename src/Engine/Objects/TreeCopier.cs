/*
 * Copies a tree in two walks that share one context. The first creates each object and a bare twin
 * for each component, and notes every pair in the context; the second copies the field values,
 * looking up twins there. Contexts are kept on a stack for reuse, so a copy that begins while
 * another runs gets one of its own.
 */
namespace Dova.Engine;

/// <summary>Copies object trees: components and records are copied, references inside the tree point into the copy.</summary>
static class TreeCopier
{
    static readonly Stack<CopyContext> Contexts = new();

    /// <summary>An inactive copy; the caller switches it on.</summary>
    public static SceneObject Copy(SceneObject template, SceneObject? parent)
    {
        var context = Contexts.TryPop(out var pooled) ? pooled : new CopyContext();
        try
        {
            var copy = CopyObjects(template, parent, context, isRoot: true);
            // Waits until all twins exist, since a field may refer to an object or component later
            // in the tree.
            CopyFields(template, context);
            return copy;
        }
        finally
        {
            context.Copies.Clear();
            Contexts.Push(context);
        }
    }

    /// <summary>The component that stands for the original in a fresh copy of its object.</summary>
    public static T TwinOf<T>(T original, SceneObject copy) where T : Component =>
        (T)copy.ComponentList[original.Owner.ComponentList.TakeWhile(other => other != original)
            .Count(other => other.Life != LifeState.Doomed)];

    static SceneObject CopyObjects(SceneObject source, SceneObject? parent, CopyContext context, bool isRoot)
    {
        // The root stays inactive until its fields are filled; children keep their own switch.
        var copy = new SceneObject(source.Name, parent, active: !isRoot && source.ActiveSelf)
        {
            Layer = source.Layer,
            IsStatic = source.IsStatic,
        };
        copy.Transform.CopyLocal(source.Transform);
        context.Copies.Add(source, copy);
        foreach (var component in source.ComponentList)
        {
            // With components A, doomed B and C, the twin of C lands at index 1, which is how
            // TwinOf counts too.
            if (component.Life == LifeState.Doomed)
                continue;
            var twin = (Component)AuthoredFields.Of(component.GetType()).Create();
            twin.Owner = copy;
            twin.Enabled = component.Enabled;
            copy.ComponentList.Add(twin);
            context.Copies.Add(component, twin);
        }
        foreach (var child in source.ChildList)
            CopyObjects(child, copy, context, isRoot: false);
        return copy;
    }

    static void CopyFields(SceneObject source, CopyContext context)
    {
        // Components that were doomed in the first walk have no twin and are passed over.
        foreach (var component in source.ComponentList)
            if (context.Copies.TryGetValue(component, out var twin))
                AuthoredFields.Of(component.GetType()).Copy(component, twin, context);
        foreach (var child in source.ChildList)
            CopyFields(child, context);
    }
}
