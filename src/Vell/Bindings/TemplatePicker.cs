using Dova.Engine;

namespace Vell;

/// <summary>Chooses the view template that was made for the most derived type among those that a view model satisfies.</summary>
public sealed class TemplatePicker<T> where T : ViewModelComponent
{
    readonly Dictionary<Type, T> templateResolutionCache = [];
    IReadOnlyList<T> templates = [];

    public TemplatePicker() { }

    public TemplatePicker(IReadOnlyList<T> templates) => SetTemplates(templates);

    /// <summary>Keeps the list itself and forgets earlier answers.</summary>
    public void SetTemplates(IReadOnlyList<T> newTemplates)
    {
        templates = newTemplates;
        templateResolutionCache.Clear();
    }

    /// <summary>The first of those that fit equally well; null when none fits.</summary>
    public T? FindBestTemplate(object? value)
    {
        if (value == null)
            return null;
        var type = value.GetType();
        if (templateResolutionCache.TryGetValue(type, out var known))
            return known;
        var best = FindBestTemplate(type);
        if (best.IsAlive())
            templateResolutionCache.Add(type, best);
        return best;
    }

    T? FindBestTemplate(Type valueType)
    {
        T? best = null;
        var bestDepth = -1;
        foreach (var template in templates)
            if (template.ExpectedType is { } expected && expected.IsAssignableFrom(valueType) && Depth(expected) > bestDepth)
            {
                best = template;
                bestDepth = Depth(expected);
            }
        return best;
    }

    static int Depth(Type type)
    {
        var depth = 0;
        for (var at = type.BaseType; at != null; at = at.BaseType)
            depth++;
        return depth;
    }
}
