/*
 * Needs only the index of the input that triggered, since the base class already keeps the latest
 * values and writes the result to the output.
 */
namespace Vell;

/// <summary>Follows whichever input brought a value last.</summary>
public abstract class MergeOperator<T> : BindingListOperator<T, T>
{
    /// <summary>
    /// With inputs 3 and 7, a 9 from the second gives index 1 and so 9; the 3 is ignored.
    /// </summary>
    protected override T Process(int triggerIndex, IReadOnlyList<T> list) => list[triggerIndex];
}

public sealed class BoolMergeOperator : MergeOperator<bool>;
public sealed class DoubleMergeOperator : MergeOperator<double>;
public sealed class FloatMergeOperator : MergeOperator<float>;
public sealed class IntMergeOperator : MergeOperator<int>;
public sealed class LongMergeOperator : MergeOperator<long>;
public sealed class ObjectMergeOperator : MergeOperator<object?>;
public sealed class StringMergeOperator : MergeOperator<string?>;
