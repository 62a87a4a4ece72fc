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
            let build = BuilderOf(view)
            where build != null
            select (view, build)];

    /// <summary>Every view of the game.</summary>
    public static IEnumerable<Type> Views => Builders.Select(builder => builder.View);

    public static string PathOf(Type view) => $"{Folder}/{view.Name}";

    static MethodInfo? BuilderOf(Type? view) =>
        view == null ? null : (MethodInfo?)MarkedMembers<ViewTemplateAttribute>.Of(view).FirstOrDefault() ?? BuilderOf(view.BaseType);

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register()
    {
        foreach (var (view, build) in Builders)
            Templates.Register(PathOf(view), () => build.CreateDelegate<Func<Element>>()());
    }
}
