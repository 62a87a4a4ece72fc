/*
 * Tests one animator parameter, as a bool, a float or an int, against a required value or a
 * threshold. Evaluate picks the reading by type, compares it with boolRequiredValue or through one
 * of the two Holds overloads, and lets invert flip the answer. Whether a condition is enabled is
 * left to the caller: LayerWeightByConditionsSMB skips the disabled ones, Evaluate doesn't look.
 */
using Dova.Engine.Animation;

namespace Dova.CharacterMeta;

/// <summary>A test of one parameter of an animator.</summary>
public sealed class LayerCondition
{
    public enum ConditionType { Bool, Float, Int }

    public enum FloatCompare { GreaterThan, LessThan }

    public enum IntCompare { Equal, NotEqual, GreaterThan, LessThan, GreaterOrEqual, LessOrEqual }

    public bool enabled = true;
    public ConditionType type;
    public string parameter = "";
    public bool invert;
    public bool boolRequiredValue = true;
    public FloatCompare floatCompare;
    public float floatThreshold = 0.2f;
    public IntCompare intCompare;
    public int intThreshold;

    int? hash;

    /// <summary>Without a parameter it is false, inverted or not.</summary>
    public bool Evaluate(Animator? animator)
    {
        if (animator == null || string.IsNullOrEmpty(parameter))
            return false;
        var id = CacheHashIfNeeded();
        // The != flips the result when invert is set: a test that holds gives true != true, which
        // is false.
        return invert != type switch
        {
            ConditionType.Bool => animator.GetBool(id) == boolRequiredValue,
            ConditionType.Float => Holds(animator.GetFloat(id)),
            ConditionType.Int => Holds(animator.GetInt(id)),
            _ => false,
        };
    }

    /// <summary>
    /// The hash is worked out once and kept, so the parameter has to be set before the first call.
    /// </summary>
    public int CacheHashIfNeeded() => hash ??= Animator.Hash(parameter);

    bool Holds(float value) => floatCompare == FloatCompare.GreaterThan ? value > floatThreshold : value < floatThreshold;

    bool Holds(int value) => intCompare switch
    {
        IntCompare.Equal => value == intThreshold,
        IntCompare.NotEqual => value != intThreshold,
        IntCompare.GreaterThan => value > intThreshold,
        IntCompare.LessThan => value < intThreshold,
        IntCompare.GreaterOrEqual => value >= intThreshold,
        _ => value <= intThreshold,
    };
}
