/*
 * Turns the handlebar by the steering angle of the car's first wheel and gives the resulting angle
 * to the other steering parts. Initialize picks the wheel and the normal limit; without a wheel or
 * a handlebar, LateUpdate and OnDisable do nothing. The damping velocity is kept from frame to
 * frame and cleared on enabling.
 */
using Dova.CarPhysics;
using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>Turns a handlebar, and what steers with it, as the car's first wheel turns.</summary>
public sealed class RigSteeringFeature : RigFeatureBase
{
    public float steeringDamping = 0.2f;
    public float steeringAngleMultiplier = 1;
    public bool supportsFPVMode;
    public float maxSteeringAngleFPV = 20;
    public Transform? steeringRoot;
    public Transform?[] wheelSteeringRoots = [];

    RaycastWheel? steeringWheel;
    float maxSteeringAngle, velocity;
    bool isFPVMode;

    public override void Initialize(RigContext context)
    {
        base.Initialize(context);
        if (steeringRoot == null)
            Log.Warning("[RigSteeringFeature] No steering root specified.");
        if (carController.Wheels.Length == 0)
            Log.Warning("[RigSteeringFeature] No wheels found. Steering will not work.");
        else
            (steeringWheel, maxSteeringAngle) = (carController.Wheels[0], carController.MaxSteerAngle);
    }

    /// <summary>
    /// A rig that doesn't support this view keeps the normal limit, whatever is asked for.
    /// </summary>
    public void SetFPVMode(bool fpvMode) => isFPVMode = supportsFPVMode && fpvMode;

    public override void LateUpdate()
    {
        if (steeringRoot == null || steeringWheel == null)
            return;
        var limit = isFPVMode ? maxSteeringAngleFPV : maxSteeringAngle;
        // The wheels get the angle that Steer returns for the handlebar, not the wheel's raw
        // angle, so they turn together.
        TurnWheels(RigMotion.Steer(steeringRoot, steeringWheel.SteeringAngle * steeringAngleMultiplier, limit, ref velocity, steeringDamping));
    }

    public override void OnEnable() => velocity = 0;

    /// <summary>
    /// Sets everything straight, as nothing here turns it back while the feature is off.
    /// </summary>
    public override void OnDisable()
    {
        if (steeringRoot == null || steeringWheel == null)
            return;
        RigMotion.SetYaw(steeringRoot, 0);
        TurnWheels(0);
    }

    void TurnWheels(float degrees)
    {
        // Empty places in the array are allowed and skipped.
        foreach (var root in wheelSteeringRoots)
            if (root != null)
                RigMotion.SetYaw(root, degrees);
    }
}
