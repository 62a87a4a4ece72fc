using System.Reflection;

namespace Dova.Play;

/// <summary>When a scenario is played without being asked for.</summary>
enum When
{
    /// <summary>With each change, beside others, on any machine.</summary>
    Changed,

    /// <summary>Before a release: it takes long.</summary>
    Released,

    /// <summary>Before a release, and alone on the machine: it measures time or memory.</summary>
    ReleasedAlone,

    /// <summary>Never: a tool, or a part of another scenario.</summary>
    Asked,
}

/// <summary>A public static method that takes the further arguments of the command line and gives a <see cref="Report"/>.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class ScenarioAttribute(string name, When when = When.Changed) : Attribute
{
    public string Name => name;

    public When When => when;

    /// <summary>It begins before the others, so that nobody has to wait for it at the end.</summary>
    public bool IsLong { get; init; }

    /// <summary>It is played alone before all others, which use what it makes.</summary>
    public bool ComesFirst { get; init; }

    public static SortedDictionary<string, (ScenarioAttribute Scenario, Func<string[], Report> Run)> FindAll() => new(
        (from type in typeof(ScenarioAttribute).Assembly.GetTypes()
         from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
         let scenario = method.GetCustomAttribute<ScenarioAttribute>()
         where scenario != null
         select (scenario.Name, (scenario, method.CreateDelegate<Func<string[], Report>>()))).ToDictionary());
}
