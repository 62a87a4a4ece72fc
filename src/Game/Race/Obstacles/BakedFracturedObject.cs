/*
 * Swaps an intact object for its loose pieces and throws them from the point of a blow. OnCreate
 * gives the pieces colliders and bodies, then hides them. Either Destruct method calls ShowPieces,
 * which refills the shared list of bodies, and then pushes, blasts and spins what is in that list.
 * Blast also starts the wait after which a piece is switched off.
 */
using Dova.Common;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;

namespace Dova.Core.Gameplay.Obstacles;

public enum ColliderGenerationMode : byte { Box, Mesh }

/// <summary>A whole thing and the pieces it breaks into. Distances in metres, times in seconds.</summary>
public sealed class BakedFracturedObject : Component
{
    public SceneObject destructibleRoot = null!;

    /// <summary>One mesh a piece.</summary>
    public SceneObject fracturesRoot = null!;

    /// <summary>Played where the blow fell.</summary>
    public ParticleSystem? particles;
    public float fracturesMass = 1;
    [Layer] public int fracturesLayer = GameLayers.Debris;
    public ColliderGenerationMode fracturesColliderMode;
    public PhysicsMaterial? physicMaterial;
    public RangeValue fracturesLifetime = new(5, 10);

    /// <summary>Pieces further from the blow stay calm.</summary>
    public float forceRadius = 20;
    public float explosionForceMultiplier = 0.5f;
    public float velocityForceMultiplier = 0.5f;

    readonly List<RigidBody> pieces = [];

    public float ForceRadius => forceRadius;

    /// <summary>Breaks it by something that came from the position with the speed.</summary>
    public void Destruct(Vector3 position, Vector3 speed)
    {
        ShowPieces(position);
        foreach (var piece in pieces)
        {
            piece.AddForce(speed * (velocityForceMultiplier * Nearness(piece, position)), ForceMode.VelocityChange);
            Blast(piece, position, speed.Length() * explosionForceMultiplier);
        }
    }

    /// <summary>Breaks it and drives the far pieces along a direction; the near ones feel the explosion.</summary>
    public void DestructDirectional(Vector3 position, Vector3 directionalForce, float explosionMagnitude)
    {
        ShowPieces(position);
        foreach (var piece in pieces)
        {
            // The two shares add up to one: at nearness 0.75 a piece takes a quarter of the
            // directional push and three quarters of the explosion.
            var nearness = Nearness(piece, position);
            piece.AddForce(directionalForce * (1 - nearness), ForceMode.VelocityChange);
            Blast(piece, position, explosionMagnitude * nearness);
        }
    }

    protected override void OnCreate()
    {
        destructibleRoot.SetActive(true);
        foreach (var renderer in fracturesRoot.GetComponentsInChildren<MeshRenderer>(includeInactive: true))
            Equip(renderer);
        fracturesRoot.SetActive(false);
    }

    void Equip(MeshRenderer piece)
    {
        var owner = piece.Owner;
        owner.Layer = fracturesLayer;
        var mesh = piece.Mesh!;
        // A piece that brings its own collider gets neither collider nor body here, so ShowPieces
        // finds it only if it already has a RigidBody.
        if (owner.GetComponent<Collider>() != null)
            return;
        if (fracturesColliderMode == ColliderGenerationMode.Mesh)
            owner.AddComponent<MeshCollider>(collider => (collider.Mesh, collider.IsConvex, collider.Material) = (mesh, true, physicMaterial));
        else
            owner.AddComponent<BoxCollider>(box => (box.Size, box.Center, box.Material) = (mesh.Bounds.Size, mesh.Bounds.Center, physicMaterial));
        owner.AddComponent<RigidBody>(body => body.Mass = fracturesMass);
    }

    void ShowPieces(Vector3 position)
    {
        // Without a parent the pieces no longer follow the object they broke from, nor its being
        // switched off.
        fracturesRoot.SetParent(null);
        destructibleRoot.SetActive(false);
        fracturesRoot.SetActive(true);
        pieces.Clear();
        fracturesRoot.GetComponentsInChildren(pieces);
        if (particles == null)
            return;
        particles.Transform.Position = position;
        particles.Play();
    }

    /// <summary>
    /// Falls with the square of the distance, from 1 at the blow to 0 at forceRadius and beyond.
    /// With a radius of 20, a piece 10 away gets 1 - 100/400 = 0.75.
    /// </summary>
    float Nearness(RigidBody piece, Vector3 position) =>
        Numbers.Clamp01(1 - Vector3.DistanceSquared(position, piece.Transform.Position) / (forceRadius * forceRadius));

    void Blast(RigidBody piece, Vector3 position, float speed)
    {
        piece.AddExplosion(speed, position, forceRadius);
        // The axis is square to the line from the blow, so a piece due +X of it gets (0, -1, 1)
        // times the speed.
        piece.AngularVelocity = Vector3.Cross(Vectors.Normalize(piece.Transform.Position - position), Vector3.UnitY + Vector3.UnitZ) * speed;
        VanishAsync(piece).Forget(this);
    }

    async Task VanishAsync(RigidBody piece)
    {
        // The random time keeps the pieces from vanishing all at once, and the token ends the wait
        // if a piece is destroyed first.
        await Wait.Seconds(fracturesLifetime.GetRandom(), piece.DestroyToken);
        piece.Owner.SetActive(false);
    }
}
