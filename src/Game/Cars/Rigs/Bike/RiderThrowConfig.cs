using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>The flight of a rider who comes off his bike. Metres and degrees; the curves run over the seconds since the wreck.</summary>
[NeedsItsFile]
public sealed class RiderThrowConfig : Asset
{
    /// <summary>A bike that is wrecked further from the road keeps its rider.</summary>
    public float HighestStart;
    public float LetGoTime;

    /// <summary>How far he gets, by the bike's speed, and the share of that which is behind him.</summary>
    public AnimationCurve ReachBySpeed = new();
    public AnimationCurve Way = new();

    /// <summary>Share of the way to the middle of the road that he drifts.</summary>
    public float Inward;

    /// <summary>Of his hips.</summary>
    public AnimationCurve Height = new();
    public AnimationCurve Somersault = new();
    public AnimationCurve Spin = new();

    /// <summary>How wildly arms and legs go, 0 to 1.</summary>
    public AnimationCurve Flail = new();
}
