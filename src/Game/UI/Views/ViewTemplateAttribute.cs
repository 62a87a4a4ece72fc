using System.Reflection;
using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.UI;

/// <summary>The static method that builds the template of its view. The template is named after the view's class.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ViewTemplateAttribute : Attribute
{
    public const string Folder = "UI";

    static readonly MethodInfo[] Builders = [.. typeof(ViewTemplateAttribute).Assembly.GetTypes()
        .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Where(method => method.IsDefined(typeof(ViewTemplateAttribute)))];

    /// <summary>Every view of the game.</summary>
    public static IEnumerable<Type> Views => Builders.Select(builder => builder.DeclaringType!);

    public static string PathOf(Type view) => $"{Folder}/{view.Name}";

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register()
    {
        foreach (var builder in Builders)
            Templates.Register(PathOf(builder.DeclaringType!), () => builder.CreateDelegate<Func<Element>>()());
    }
}
