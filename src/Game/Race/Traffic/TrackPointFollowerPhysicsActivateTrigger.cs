using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Tracks;

/// <summary>Stops the follower above it for good when a body touches it.</summary>
public sealed class TrackPointFollowerPhysicsActivateTrigger : Component, ITriggerListener
{
    bool activated;

    void ITriggerListener.OnTriggerEnter(Collider other)
    {
        if (activated || other.Body == null || other.Body == Owner.GetComponentInParent<RigidBody>())
            return;
        activated = true;
        Owner.GetComponentInParent<TrackPointFollower>()?.Enabled = false;
    }
}
