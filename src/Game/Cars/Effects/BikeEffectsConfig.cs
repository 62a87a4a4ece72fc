using Dova.Engine;

namespace Dova.VFX;

/// <summary>When and how much a bike smokes, sparks and thuds. Metres, degrees and seconds.</summary>
[NeedsItsFile]
public sealed class BikeEffectsConfig : Asset
{
    /// <summary>The darkness below a bike by its height; it ends with the last key.</summary>
    public AnimationCurve BlotByClearance = new();

    /// <summary>The speeds below which an open throttle burns rubber, and above which a fallen bike strikes sparks.</summary>
    public float SpinningBelow;
    public float SparksAbove;

    /// <summary>Of the hardest landing.</summary>
    public float LandingSmokeTime;
    public int LandingSparks;

    /// <summary>What the camera feels.</summary>
    public float ThudDepth;
    public float ThudTurn;
    public float ThudTime;

    /// <summary>Ahead of the bike, so that it rides through.</summary>
    public Vector3 ConfettiPlace;
}
