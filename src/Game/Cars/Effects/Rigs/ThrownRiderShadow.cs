using Dova.Core;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;

namespace Dova.VFX;

/// <summary>The darkness below a rider who has come off his vehicle.</summary>
public sealed class ThrownRiderShadow : Component
{
    static readonly LayerMask Road = LayerMask.OfLayer(GameLayers.Road);
    static readonly Material Material = new Material("blot").Set("_Tyres", 0);

    public MeshRenderer spot = null!;

    /// <summary>By the metres between his pelvis and the road; it ends with the last key.</summary>
    public AnimationCurve darknessByHeight = new();

    VehicleRig? rig;

    public static ThrownRiderShadow Add(SceneObject parent)
    {
        var shadow = new SceneObject("Rider's shadow", parent).AddComponent<ThrownRiderShadow>();
        shadow.spot = BlobShadow.AddSpot(shadow.Owner, new Vector2(1, 1.7f), Material);
        return shadow;
    }

    protected override void OnLateUpdate()
    {
        rig ??= Owner.GetComponentInParent<VehicleRig>(includeInactive: true);
        if (rig?.ThrownRider is not { } rider
            || !PhysicsWorld.Raycast(rider.Bodies[0].Transform.Position, -Vector3.UnitY, darknessByHeight.Duration, Road, out var road))
        {
            spot.Owner.SetActive(false);
            return;
        }
        spot.Owner.SetActive(true);
        // Below the vehicle's rig, the spot would fade with that.
        var opacity = rider.Owner.GetComponentInChildren<Renderer>()?.Opacity ?? 1;
        BlobShadow.Lay(spot, road.Point, road.Normal, along: rider.Bodies[0].Transform.Up, darknessByHeight.Evaluate(road.Distance) * opacity);
    }
}
