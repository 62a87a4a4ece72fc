using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;
using Dova.Engine;

namespace Dova.UI.ItemFlow;

/// <summary>Lets other screens find this element by a name while it is shown.</summary>
public sealed class ElementId : Component
{
    public new string Id = "";

    protected override void OnEnable() => ElementRegistry.Register(this);

    protected override void OnDisable() => ElementRegistry.Unregister(this);
}

/// <summary>Of several elements with one name, the one that came last is found.</summary>
public static class ElementRegistry
{
    static readonly List<ElementId> Shown = [];

    static ElementRegistry() => App.Resetting += Shown.Clear;

    public static void Register(ElementId element)
    {
        if (!Shown.Contains(element))
            Shown.Add(element);
    }

    public static void Unregister(ElementId element) => Shown.Remove(element);

    public static bool TryGetElement(string id, [NotNullWhen(true)] out ElementId? element) =>
        (element = Shown.FindLast(shown => shown.Id == id)) != null;

    public static bool TryGetElementByRegex(string pattern, [NotNullWhen(true)] out ElementId? element) =>
        (element = Shown.FindLast(shown => Regex.IsMatch(shown.Id, pattern))) != null;
}
