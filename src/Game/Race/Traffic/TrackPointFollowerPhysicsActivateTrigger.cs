using Dova.Core;
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Tracks;

/// <summary>
/// Stops the follower above it for good when a body touches it. A thrown rider doesn't count: he falls as he happened to sit, and a race
/// would never repeat.
/// </summary>
public sealed class TrackPointFollowerPhysicsActivateTrigger : Component, ITriggerListener
{
    bool activated;

    void ITriggerListener.OnTriggerEnter(Collider other)
    {
        if (activated || other.Owner.Layer == GameLayers.Ragdoll || other.Body == null || other.Body == Owner.GetComponentInParent<RigidBody>())
            return;
        activated = true;
        Owner.GetComponentInParent<TrackPointFollower>()?.Enabled = false;
    }
}
