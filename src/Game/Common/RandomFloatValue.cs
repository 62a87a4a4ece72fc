using Dova.Engine;

namespace Dova.Common;

/// <summary>Another number between the two ends at each reading.</summary>
public struct RandomFloatValue(float min, float max)
{
    public float min = min;
    public float max = max;

    public readonly float Value => RandomSource.Shared.Range(min, max);
}
