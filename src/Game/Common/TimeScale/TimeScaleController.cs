/*
 * Changes the game's speed together with the fixed step and the two step limits, so that they keep
 * their proportion to the time scale. InitDefaultValues stores the unscaled steps after the first
 * scene, and the TimeScale setter multiplies those stored values instead of the current ones, so
 * repeated changes don't compound.
 */
using Dova.Engine;

namespace Dova.Common.TimeScale;

/// <summary>The one way to slow the game down: physics and particles slow down with it instead of taking larger steps.</summary>
public sealed class TimeScaleController
{
    static float defaultFixedDeltaTime = Time.FixedDeltaTime;
    static float defaultMaximumDeltaTime = Time.MaximumDeltaTime;
    static float defaultMaximumParticleDeltaTime = Time.MaximumParticleDeltaTime;

    public float TimeScale
    {
        get => Time.TimeScale;
        set
        {
            // A negative value or NaN fails the comparison and becomes 0.
            var scale = value > 0 ? value : 0;
            Time.TimeScale = scale;
            Time.FixedDeltaTime = defaultFixedDeltaTime * scale;
            Time.MaximumDeltaTime = defaultMaximumDeltaTime * scale;
            Time.MaximumParticleDeltaTime = defaultMaximumParticleDeltaTime * scale;
        }
    }

    [RunAtStart(StartMoment.AfterFirstScene)]
    static void InitDefaultValues()
    {
        defaultFixedDeltaTime = Time.FixedDeltaTime;
        defaultMaximumDeltaTime = Time.MaximumDeltaTime;
        defaultMaximumParticleDeltaTime = Time.MaximumParticleDeltaTime;
    }
}
