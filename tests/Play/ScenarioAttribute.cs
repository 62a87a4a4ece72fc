using System.Reflection;

namespace Dova.Play;

/// <summary>A public static method that takes the further arguments of the command line and gives a <see cref="Report"/>.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class ScenarioAttribute(string name) : Attribute
{
    public string Name => name;

    public static SortedDictionary<string, Func<string[], Report>> FindAll() => new(
        (from type in typeof(ScenarioAttribute).Assembly.GetTypes()
         from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
         let scenario = method.GetCustomAttribute<ScenarioAttribute>()
         where scenario != null
         select (scenario.Name, method.CreateDelegate<Func<string[], Report>>())).ToDictionary());
}
