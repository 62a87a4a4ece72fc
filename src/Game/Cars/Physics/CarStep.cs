namespace Dova.CarPhysics;

/// <summary>
/// The order of a car's parts within a physics step. With the track before the body, or the wheels before the track, a flying car
/// swings ever more.
/// </summary>
static class CarStep
{
    public const int Body = -30;
    public const int Track = -20;
    public const int Wheels = -10;
}
