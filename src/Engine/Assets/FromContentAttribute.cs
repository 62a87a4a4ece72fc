using System.Reflection;

namespace Dova.Engine;

/// <summary>A public field that holds the asset at this path.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FromContentAttribute(string path) : Attribute
{
    public string Path => path;

    /// <summary>Begins on another thread to learn how the assets of the type's marked fields are read.</summary>
    public static void LearnAhead(Type owner) =>
        Json.LearnAhead(owner.GetFields().Where(field => field.IsDefined(typeof(FromContentAttribute))).Select(field => field.FieldType));

    /// <summary>Sets all marked fields of the object, each as <see cref="Assets.Require"/> would.</summary>
    public static void Fill(object target)
    {
        foreach (var field in target.GetType().GetFields())
            if (field.GetCustomAttribute<FromContentAttribute>() is { Path: var at })
                field.SetValue(target, Assets.Load(field.FieldType, at) ?? Assets.Missing(field.FieldType, at));
    }
}
