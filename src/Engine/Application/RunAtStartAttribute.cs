using System.Reflection;

namespace Dova.Engine;

/// <summary>When a method with <see cref="RunAtStartAttribute"/> runs.</summary>
public enum StartMoment { BeforeFirstScene, AfterFirstScene }

/// <summary>A static method without parameters that runs once at the start of the program.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RunAtStartAttribute(StartMoment moment) : Attribute
{
    static Task<(StartMoment Moment, MethodInfo Method)[]>? search;

    public StartMoment Moment => moment;

    /// <summary>Looks for them on another thread, while there is something else to do.</summary>
    public static void SearchAhead() => search = Task.Run(() => Search().ToArray());

    internal static void Run(StartMoment moment)
    {
        search ??= Task.FromResult(Search().ToArray());
        foreach (var (when, method) in search.GetAwaiter().GetResult())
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

    static IEnumerable<(StartMoment, MethodInfo)> Search() =>
        from assembly in OwnAssemblies.All()
        from method in MarkedMembers<RunAtStartAttribute>.In(assembly).Cast<MethodInfo>()
        select (method.GetCustomAttribute<RunAtStartAttribute>()!.Moment, method);
}
