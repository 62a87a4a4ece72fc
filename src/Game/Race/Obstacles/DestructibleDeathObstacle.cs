using Dova.Common.Physics;
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>Wrecks a car unless its nitro burns.</summary>
public class DestructibleDeathObstacle : Component, IDestructibleDeathObstacle, IContactListener
{
    public SceneEvent OnDestruct = new();

    [field: Authored] public int Difficulty { get; set; } = 1;

    public virtual void Destruct(Vector3 position, Vector3 speed) => OnDestruct.Invoke();

    void IContactListener.OnContactEnter(in Contact contact) => this.Report(contact);
}

static class ObstacleContacts
{
    /// <summary>Tells whoever ran into the obstacle; what follows is his decision.</summary>
    public static void Report(this Component obstacle, in Contact contact) =>
        contact.OtherObject.GetComponent<CollisionsHandler>()?.OnCollisionMessage(obstacle, contact);
}
