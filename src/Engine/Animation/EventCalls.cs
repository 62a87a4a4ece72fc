using System.Linq.Expressions;
using System.Reflection;

namespace Dova.Engine.Animation;

/// <summary>Calls methods of components by name, as clips do. How to call one is worked out once for each type.</summary>
static class EventCalls
{
    const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Dictionary<(Type Component, string Function), Action<Component, string>?> Known = [];

    public static void Raise(SceneObject owner, in AnimationEvent call)
    {
        var isHeard = false;
        for (var i = 0; i < owner.Components.Count; i++)
        {
            var component = owner.Components[i];
            var key = (component.GetType(), call.Function);
            if (!Known.TryGetValue(key, out var method))
                Known.Add(key, method = Find(key.Item1, call.Function));
            if (method == null || !component.IsAlive())
                continue;
            isHeard = true;
            method(component, call.Argument);
        }
        if (!isHeard && owner.IsAlive())
            Log.Warning($"An animation calls '{call.Function}', which no component has.", owner);
    }

    static Action<Component, string>? Find(Type type, string function)
    {
        var method = type.GetMethod(function, Any, []) ?? type.GetMethod(function, Any, [typeof(string)]);
        if (method == null)
            return null;
        var component = Expression.Parameter(typeof(Component));
        var argument = Expression.Parameter(typeof(string));
        var target = Expression.Convert(component, type);
        Expression body = method.GetParameters().Length == 0 ? Expression.Call(target, method) : Expression.Call(target, method, argument);
        return Expression.Lambda<Action<Component, string>>(body, component, argument).Compile();
    }
}
