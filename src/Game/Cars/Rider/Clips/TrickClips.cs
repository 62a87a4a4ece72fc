using Dova.Engine.Animation;

namespace Dova.CharacterMeta;

/// <summary>What the rider does in a trick.</summary>
public static class TrickClips
{
    /// <param name="air">How he holds himself in the air on this vehicle.</param>
    public static AnimatorLayer Layer(Posture air) => new("Tricks", new AnimatorState("TrickEnd", RiderClip.Loop("Air", 1, air))) { Weight = 0 };
}
