using System.Reflection;
using Dova.Engine;

namespace Dova.Common;

public static class ConfigAssetUtils
{
    /// <summary>
    /// Gives the target every field value of the source; lists and nested objects are then shared. The name stays, it says where
    /// the asset came from.
    /// </summary>
    public static void ReflectionCopyFrom(this Asset? target, Asset? source)
    {
        if (target == null || source == null)
        {
            Log.Error("[ConfigAssetUtils] The copy failed: the target or the source is null.");
            return;
        }
        if (target.GetType() != source.GetType())
        {
            Log.Error($"[ConfigAssetUtils] The copy failed: the types {target.GetType().Name} and {source.GetType().Name} do not match.");
            return;
        }
        foreach (var field in source.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            if (field.DeclaringType != typeof(Asset))
                field.SetValue(target, field.GetValue(source));
    }
}
