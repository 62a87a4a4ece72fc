using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.UI.Components;

namespace Dova.Subscenes;

/// <summary>
/// A fixed camera that shows its target at one place of the screen. On a narrow screen it opens up, as the interface shrinks.
/// </summary>
[Companion(typeof(VirtualCamera))]
public sealed class LocationShot : Component
{
    const float DesignedAspect = 16 / 9f;

    public Vector3 target;

    /// <summary>On a screen of the designed shape, in degrees.</summary>
    public float fieldOfView;

    /// <summary>0 to 1 each way.</summary>
    public Vector2 screenPlace = new(0.5f);

    /// <summary>On an upright screen so many of its widths below the upper edge instead: what lies above grows with the width.</summary>
    public float? uprightDepth;

    public VirtualCamera Camera => GetComponent<VirtualCamera>()!;

    protected override void OnLateUpdate()
    {
        var halfHeight = MathF.Tan(float.DegreesToRadians(fieldOfView) / 2) * MathF.Max(1, DesignedAspect / Screen.AspectRatio);
        Camera.Lens.FieldOfView = 2 * MathF.Atan(halfHeight) * Angles.ToDegrees;
        var place = screenPlace;
        if (uprightDepth is { } widths && StandsUpright.IsUpright())
            place.Y = 1 - widths * Screen.AspectRatio;
        var aside = (place * 2 - Vector2.One) * new Vector2(halfHeight * Screen.AspectRatio, halfHeight);
        var turn = new Vector3(MathF.Atan(aside.Y), -MathF.Atan(aside.X), 0) * Angles.ToDegrees;
        Transform.EulerAngles = Rotations.ToEuler(Rotations.Look(target - Transform.Position)) + turn;
    }
}
