namespace Dova.CarPhysics;

/// <summary>
/// Grip and the damping of turns take a share of the speed away in each step, and were tuned for steps of this length. Slow motion
/// takes shorter steps: a shorter step takes a smaller share, so that the same ride looks the same slowly.
/// </summary>
static class TunedStep
{
    public const float Seconds = 0.02f;

    public static float Share(float step) => step / Seconds;
}
