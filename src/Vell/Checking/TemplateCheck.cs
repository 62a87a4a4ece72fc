using System.Collections;
using Dova.Engine;

namespace Vell.Checking;

/// <summary>
/// Proves the bindings of templates without running them: the named component is there, its declared view-model type has the
/// property, and the types fit. For tests.
/// </summary>
public sealed class TemplateCheck
{
    readonly List<string> faults = [];
    readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
    readonly Queue<SceneObject> open = new();

    TemplateCheck() { }

    /// <summary>One line for each fault in the template and the templates it refers to; none when every binding will work.</summary>
    public static IReadOnlyList<string> Run(SceneObject template)
    {
        var check = new TemplateCheck();
        check.open.Enqueue(template);
        while (check.open.TryDequeue(out var next))
            if (check.seen.Add(next))
                foreach (var component in next.GetComponentsInChildren<Component>(includeInactive: true))
                    check.VisitFields(component, next, component, "");
        return check.faults;
    }

    /// <summary>Checks every registered template.</summary>
    public static IReadOnlyList<string> RunAll() =>
        [.. Templates.Paths.Order().SelectMany(path => Run(Templates.Find(path)!).Select(fault => $"[{path}] {fault}")).Distinct()];

    void VisitFields(object holder, SceneObject template, Component component, string place)
    {
        foreach (var field in AuthoredFields.List(holder.GetType()))
            Visit(field.GetValue(holder), template, component, place.Length == 0 ? field.Name : $"{place}.{field.Name}");
    }

    void Visit(object? value, SceneObject template, Component component, string place)
    {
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
                    faults.Add($"{component.Owner.Path} {component.GetType().GetPrettifiedName()}.{place} '{info.Path}': {fault}");
                return;
            case IList items:
                var index = 0;
                foreach (var item in items)
                    Visit(item, template, component, $"{place}[{index++}]");
                return;
        }
        if (!value.GetType().IsPrimitive && !value.GetType().IsEnum && (value.GetType().IsValueType || seen.Add(value)))
            VisitFields(value, template, component, place);
    }

    /// <summary>Rows of lists and other views to copy later are templates of their own.</summary>
    void VisitOther(SceneObject other, SceneObject template)
    {
        if (!IsWithin(other, template))
            open.Enqueue(other);
    }

    static string? FindFault(BindingInfo info, SceneObject template, Component component)
    {
        if (info is ConstantBindingInfo { UseConstant: true } || info.ViewModelContainer == null && info.Path.Length == 0)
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
        return expected.IsAssignableFrom(property.PropertyType) || Boxers.Find(property.PropertyType, expected) != null
            ? null
            : $"{property.PropertyType.GetPrettifiedName()} cannot be bound as {expected.GetPrettifiedName()}.{Hint(component, expected)}";
    }

    static string Hint(Component component, Type expected)
    {
        var names = string.Join(", ", BindingUtils.GetBindings(component.Owner, expected).Select(entry => entry.PropertyName).Distinct());
        return names.Length > 0 ? $" It could bind: {names}." : "";
    }

    static bool IsWithin(SceneObject inner, SceneObject outer)
    {
        for (var at = inner; at != null; at = at.Parent)
            if (at == outer)
                return true;
        return false;
    }
}
