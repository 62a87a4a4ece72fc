using Dova.Common.Physics;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Engine.Tasks;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>A light thing on the track that cars knock about.</summary>
[Companion(typeof(RigidBody))]
public sealed class SoftObstacle : Component, IContactListener
{
    public SceneEvent OnCarCollision = new();

    /// <summary>Stands still until something touches it.</summary>
    public bool sleep = true;

    /// <summary>It is switched off this far above (below, when negative) the place where it stood.</summary>
    public float DeathLevelY = -500;

    RigidBody rigidBody = null!;
    float deathLevelYRelative;

    public void HandleCarCollision(in Contact contact) => OnCarCollision.Invoke();

    void IContactListener.OnContactEnter(in Contact contact) =>
        contact.OtherObject.GetComponent<CollisionsHandler>()?.OnCollisionMessage(this, contact);

    protected override void OnEnable()
    {
        rigidBody = GetComponent<RigidBody>()!;
        deathLevelYRelative = Transform.Position.Y + DeathLevelY;
        if (sleep)
            SleepAsync().Forget(this);
    }

    protected override void OnUpdate()
    {
        if (Transform.Position.Y < deathLevelYRelative)
            Owner.SetActive(false);
    }

    async Task SleepAsync()
    {
        rigidBody.Sleep();
        // Coming alive in the middle of things wakes it once more.
        await Wait.NextStep(DestroyToken);
        rigidBody.Sleep();
    }
}
