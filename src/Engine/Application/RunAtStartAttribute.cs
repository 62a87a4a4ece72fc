using System.Reflection;

namespace Dova.Engine;

/// <summary>When a method with <see cref="RunAtStartAttribute"/> runs.</summary>
public enum StartMoment { BeforeFirstScene, AfterFirstScene }

/// <summary>A static method without parameters that runs once at the start of the program.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RunAtStartAttribute(StartMoment moment) : Attribute
{
    static (StartMoment Moment, MethodInfo Method)[]? found;

    public StartMoment Moment => moment;

    internal static void Run(StartMoment moment)
    {
        found ??= [.. Search()];
        foreach (var (when, method) in found)
            if (when == moment)
                try
                {
                    method.Invoke(null, null);
                }
                catch (TargetInvocationException e)
                {
                    Log.Exception(e.InnerException!, method.DeclaringType);
                }
    }

    static IEnumerable<(StartMoment, MethodInfo)> Search()
    {
        foreach (var type in OwnAssemblies.Types())
            foreach (var method in type.GetMethods(
                BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (method.GetCustomAttribute<RunAtStartAttribute>() is { } mark)
                    yield return (mark.Moment, method);
    }
}
