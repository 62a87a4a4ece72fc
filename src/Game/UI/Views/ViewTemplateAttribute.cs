using System.Reflection;
using Dova.Engine;
using Dova.Engine.Interface;
using Panto;

namespace Dova.UI;

/// <summary>The static method that builds the template of its view. The template is named after the view's class.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ViewTemplateAttribute : Attribute
{
    public const string Folder = "UI";

    /// <summary>Views that are alike may inherit theirs.</summary>
    static readonly (Type View, MethodInfo Build)[] Builders =
        [.. from view in typeof(ViewTemplateAttribute).Assembly.GetTypes()
            where !view.IsAbstract && view.IsAssignableTo(typeof(IView))
            from method in view.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy)
            where method.IsDefined(typeof(ViewTemplateAttribute))
            select (view, method)];

    /// <summary>Every view of the game.</summary>
    public static IEnumerable<Type> Views => Builders.Select(builder => builder.View);

    public static string PathOf(Type view) => $"{Folder}/{view.Name}";

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register()
    {
        foreach (var (view, build) in Builders)
            Templates.Register(PathOf(view), () => build.CreateDelegate<Func<Element>>()());
    }
}
