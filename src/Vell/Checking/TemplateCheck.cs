/*
 * Reads the authored fields of template objects by reflection and collects a line of text for each
 * binding that cannot work. Both entry points make a fresh instance, so the fault list, the seen
 * set and the queue belong to one run. Walk takes templates from the queue; VisitFields and Visit
 * call each other down through nested objects and lists, and each BindingInfo they meet goes to
 * FindFault. A reference that leads out of the template puts another template into the queue, so
 * the walk goes on until no new one turns up.
 */
using System.Collections;
using System.Reflection;
using Dova.Engine;

namespace Vell.Checking;

/// <summary>
/// Proves the bindings of templates without running them: the named component is there, its declared view-model type has the
/// property, and the types fit. For tests.
/// </summary>
public sealed class TemplateCheck
{
    readonly List<string> faults = [];
    /// <summary>
    /// Holds walked templates and visited plain objects alike, compared by reference, so that
    /// cycles end and equal but distinct objects are still both checked.
    /// </summary>
    readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
    readonly Queue<SceneObject> open = new();

    TemplateCheck() { }

    /// <summary>One line for each fault in the template and the templates it refers to; none when every binding will work.</summary>
    public static IReadOnlyList<string> Run(SceneObject template) => new TemplateCheck().Walk([template]);

    /// <summary>Builds and checks every registered template, and checks those without a path that have been built so far.</summary>
    public static IReadOnlyList<string> RunAll()
    {
        // The loop runs over a copy, so it holds even if building a template changes the set of
        // paths.
        foreach (var path in Templates.Paths.ToList())
            Templates.Find(path);
        return new TemplateCheck().Walk(Templates.Roots);
    }

    List<string> Walk(IEnumerable<SceneObject> templates)
    {
        foreach (var template in templates)
            open.Enqueue(template);
        // The queue may grow during the loop and may hold a template twice; the seen set drops the
        // repeats.
        while (open.TryDequeue(out var next))
            if (seen.Add(next))
                foreach (var component in next.GetComponentsInChildren<Component>(includeInactive: true))
                    VisitFields(component, next, component, "");
        return faults;
    }

    /// <summary>
    /// The place is the path from the component down to the holder, empty for the component itself.
    /// A field label in the third element of a field rows is reported as rows[2].label.
    /// </summary>
    void VisitFields(object holder, SceneObject template, Component component, string place)
    {
        foreach (var field in AuthoredFields.List(holder.GetType()))
        {
            var (value, name) = (field.GetValue(holder), place.Length == 0 ? field.Name : $"{place}.{field.Name}");
            // Without a restriction AllowedKinds gives null, the comparison with false fails, and
            // nothing is reported.
            if (value is BindingType kind && AllowedKinds(holder, field)?.Contains(kind) == false)
                faults.Add($"{Binding.GetViewModelPath(component)}.{name}: {kind} is not supported.");
            Visit(value, template, component, name);
        }
    }

    void Visit(object? value, SceneObject template, Component component, string place)
    {
        // Null has to be caught here, because the code after the switch asks the value for its
        // type.
        switch (value)
        {
            case null or string or Delegate or Type or Asset or Transform:
                return;
            case SceneObject other:
                VisitOther(other, template);
                return;
            case Component other:
                VisitOther(other.Owner, template);
                return;
            case BindingInfo info:
                if (FindFault(info, template, component) is { } fault)
                    faults.Add($"{Binding.GetViewModelPath(component)}.{place} '{info.Path}': {fault}");
                return;
            case IList items:
                var index = 0;
                foreach (var item in items)
                    Visit(item, template, component, $"{place}[{index++}]");
                return;
        }
        // A struct read by reflection is boxed anew each time, so the seen set could not recognise
        // it and is not asked. An object reached by two fields is checked once, under the path
        // that came first.
        if (!value.GetType().IsPrimitive && !value.GetType().IsEnum && (value.GetType().IsValueType || seen.Add(value)))
            VisitFields(value, template, component, place);
    }

    /// <summary>Rows of lists and other views to copy later are templates of their own.</summary>
    void VisitOther(SceneObject other, SceneObject template)
    {
        // Objects inside the template are covered by its own walk. For others the whole registered
        // root is queued, and the object itself only when no root contains it.
        if (!IsWithin(other, template))
            open.Enqueue(Templates.Roots.FirstOrDefault(root => IsWithin(other, root)) ?? other);
    }

    /// <summary>
    /// Gives the first fault, or null when the binding holds. Each test relies on what the earlier
    /// ones have established.
    /// </summary>
    static string? FindFault(BindingInfo info, SceneObject template, Component component)
    {
        // A slot with neither container nor path is simply unused. A path without a container goes
        // on and is reported below, unless the binding is dynamic.
        if (info is ConstantBindingInfo { UseConstant: true } || info.ViewModelContainer == null && info.Path.Length == 0)
            return null;
        // It asks for a view model of whatever its copy is put into.
        if (info is { ForceDynamicBinding: true, ViewModelContainer: null })
            return null;
        if (info.Type is not { } expected)
            return "the slot expects no type.";
        if (info.ViewModelContainer is not { } container)
            return $"it names no view-model component.{Hint(component, expected)}";
        if (!IsWithin(container.Owner, template))
            return $"{container} belongs to another template.";
        if (container.ExpectedType is not { } viewModelType)
            return $"{container} declares no view-model type.";
        if (BindingUtils.FindProperty(viewModelType, info.Path) is not { } property)
            return $"{viewModelType.GetPrettifiedName()} has no such property.{Hint(component, expected)}";
        var actual = property.PropertyType;
        // Variance covers reference types only: an ObservableVariable of string fits a slot for
        // IReadOnlyObservableVariable of object, while one of int needs a boxer.
        if (!expected.IsAssignableFrom(actual) && Boxers.Find(actual, expected) == null)
            return $"{actual.GetPrettifiedName()} cannot be bound as {expected.GetPrettifiedName()}.{Hint(component, expected)}";
        // Only the binding that feeds a nested view-model component has a declared type to compare
        // with.
        return component is BindableViewModelComponent nested && info == nested.bindingInfo ? FindFault(nested, actual) : null;
    }

    /// <summary>The bindings below are proved against the declared type, so the variable must be able to hold one.</summary>
    static string? FindFault(BindableViewModelComponent nested, Type variable)
    {
        if (nested.ExpectedType is not { } declared)
            return "the component declares no view-model type.";
        // Either direction of inheritance will do, since a variable of a base type can hold the
        // declared type at run time. Types without exactly one type argument are passed over.
        return variable.GetGenericTypeTowardsRoot() is { GenericTypeArguments: [var held] }
            && !declared.IsAssignableFrom(held) && !held.IsAssignableFrom(declared)
                ? $"{variable.GetPrettifiedName()} holds no {declared.GetPrettifiedName()}."
                : null;
    }

    /// <summary>
    /// Null means that every kind is allowed. A descriptor wins over the fixed list and names a
    /// property that is read from this very holder. It must exist on the class that declares the
    /// field; looking there also finds a private one of a base class.
    /// </summary>
    static BindingType[]? AllowedKinds(object holder, FieldInfo field)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var mark = field.GetCustomAttribute<AllowedBindingTypesAttribute>();
        return mark?.Descriptor is { } member
            ? (BindingType[]?)field.DeclaringType!.GetProperty(member, any)!.GetValue(holder)
            : mark?.AllowedTypes;
    }

    /// <summary>
    /// Starts with a space so that it can be put straight after a fault's full stop.
    /// </summary>
    static string Hint(Component component, Type expected)
    {
        var names = string.Join(", ", BindingUtils.GetBindings(component.Owner, expected).Select(entry => entry.PropertyName).Distinct());
        return names.Length > 0 ? $" It could bind: {names}." : "";
    }

    /// <summary>
    /// An object counts as being within itself.
    /// </summary>
    static bool IsWithin(SceneObject inner, SceneObject outer)
    {
        for (var at = inner; at != null; at = at.Parent)
            if (at == outer)
                return true;
        return false;
    }
}
