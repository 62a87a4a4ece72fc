using System.Diagnostics;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Runtime.CompilerServices;

namespace Dova.Engine;

/// <summary>Has code compiled before it is first called, so that a moment in which much happens for the first time isn't held up.</summary>
public static class CompileAhead
{
    const BindingFlags All = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    static volatile bool isResting;

    /// <summary>For moments in which every frame counts: now and then all threads stand still for what is compiled.</summary>
    public static bool IsResting { get => isResting; set => isResting = value; }

    /// <summary>Works on a thread of its own, beside the game.</summary>
    /// <param name="namespaces">Those below them count too.</param>
    public static void Begin(Assembly assembly, params string[] namespaces) =>
        Begin(MethodsOf(assembly, namespaces).Select(method => (Action)method.Compile));

    /// <summary>Readies all that these views will need when they first show something.</summary>
    public static void Begin(params SceneObject[] views)
    {
        Component[] parts = [.. views.SelectMany(view => view.GetComponentsInChildren<Component>(includeInactive: true))];
        var known = new HashSet<Type>();
        Begin(parts.SelectMany(part => MethodsOf(part.GetType(), known).Select(method => (Action)method.Compile)
            .Append(() => (part as ICompiledAhead)?.CompileAhead())));
    }

    /// <summary>
    /// It rests more than it works, so that the game has the processors. A low priority would do so too, but each garbage collection waits for
    /// this thread: on a busy machine the game then stood still for seconds, until all other programs had let the thread go on.
    /// </summary>
    static void Begin(IEnumerable<Action> work) => new Thread(() =>
    {
        const double MillisecondsAtOnce = 1;
        const int RestForWork = 3;

        AwaitRest();
        var began = Stopwatch.GetTimestamp();
        foreach (var step in work)
        {
            step();
            if (Stopwatch.GetElapsedTime(began) is not { TotalMilliseconds: >= MillisecondsAtOnce } worked)
                continue;
            Thread.Sleep(worked * RestForWork);
            AwaitRest();
            began = Stopwatch.GetTimestamp();
        }
    }) { IsBackground = true, Name = "Compile ahead" }.Start();

    static void AwaitRest()
    {
        const int MillisecondsBetweenLooks = 20;

        while (isResting)
            Thread.Sleep(MillisecondsBetweenLooks);
    }

    /// <summary>With what it is derived from, what it is about, and the generic types that it holds: those are compiled anew for each kind of value.</summary>
    static IEnumerable<Method> MethodsOf(Type? type, HashSet<Type> known)
    {
        if (type == null || type.IsInterface || type.ContainsGenericParameters || !known.Add(type))
            return [];
        var held = type.GetFields(All).Select(field => field.FieldType).Where(held => held.IsGenericType);
        return MethodsOf(type).Concat(held.Concat(type.GenericTypeArguments).Append(type.BaseType).SelectMany(other => MethodsOf(other, known)));
    }

    static IEnumerable<Method> MethodsOf(Assembly assembly, string[] namespaces)
    {
        // Each question for its namespace makes a text anew, which a race would have to collect.
        var types = assembly.GetTypes().ToLookup(type => type.Namespace is { } own ? Array.Find(namespaces, home => IsIn(own, home)) : null);
        foreach (var home in namespaces)
        {
            if (!types.Contains(home))
                Log.Warning($"[CompileAhead] There is no namespace {home} any more: what it held will stall the game where it is first called.");
            foreach (var type in types[home])
                if (!type.ContainsGenericParameters && !type.IsInterface)
                    foreach (var method in MethodsOf(type))
                        yield return method;
        }

        static bool IsIn(string own, string home) =>
            own.StartsWith(home, StringComparison.Ordinal) && (own.Length == home.Length || own[home.Length] == '.');
    }

    static IEnumerable<Method> MethodsOf(Type type)
    {
        if (AssemblyTables.Of(type.Assembly) is not { } tables || !type.HasMetadataToken())
            yield break;
        foreach (var handle in tables.GetTypeDefinition((TypeDefinitionHandle)MetadataTokens.EntityHandle(type.MetadataToken)).GetMethods())
        {
            var method = tables.GetMethodDefinition(handle);
            var kind = method.Attributes;
            if (!kind.HasFlag(MethodAttributes.Abstract))
                yield return new(type, MetadataTokens.GetToken(handle), kind.HasFlag(MethodAttributes.Virtual), method.GetGenericParameters().Count > 0);
        }
    }

    readonly record struct Method(Type Type, int Token, bool IsVirtual, bool IsGeneric)
    {
        public void Compile()
        {
            try
            {
                var handle = Type.Module.ModuleHandle.GetRuntimeMethodHandleFromMetadataToken(Token);
                // Without an address of its own, a method that begins a virtual slot, such as one of an interface, would be left out.
                if (IsVirtual && !IsGeneric)
                    (Type.IsGenericType ? MethodBase.GetMethodFromHandle(handle, Type.TypeHandle)!.MethodHandle : handle).GetFunctionPointer();
                Type[] arguments = [.. Type.GenericTypeArguments, .. IsGeneric ? Objects() : []];
                RuntimeHelpers.PrepareMethod(handle, Array.ConvertAll(arguments, argument => argument.TypeHandle));
            }
            catch (Exception)
            {
                // What can't be compiled here fails where it is called, if it ever is.
            }
        }

        /// <summary>A generic method is compiled once for all classes and interfaces. For each kind of value it would have to be named.</summary>
        Type[] Objects() => Array.ConvertAll(Type.Module.ResolveMethod(Token)!.GetGenericArguments(),
            argument => argument.GetGenericParameterConstraints().FirstOrDefault(typeof(object)));
    }
}

/// <summary>A component that makes code of its own.</summary>
public interface ICompiledAhead
{
    /// <summary>Called on another thread, while the component may already be at work.</summary>
    void CompileAhead();
}
