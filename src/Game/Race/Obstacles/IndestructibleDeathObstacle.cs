using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>Stands in the way and gives no ground.</summary>
public sealed class IndestructibleDeathObstacle : Component, IIndestructibleDeathObstacle, IContactListener
{
    [field: Authored] public int Difficulty { get; set; } = 1;

    void IContactListener.OnContactEnter(in Contact contact) => this.Report(contact);
}
