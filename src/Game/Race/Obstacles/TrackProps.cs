using Dova.Audio;
using Dova.Common;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Modelling;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;
using Dova.VFX;
using Dova.World;
using Weftline;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>What the templates of things on the track are put together from.</summary>
static class TrackProps
{
    /// <summary>The share of the picture's height below which a thing is not worth drawing.</summary>
    const float Speck = 0.006f;

    /// <summary>The share of the picture's height below which a simpler form shows a thing that has one.</summary>
    const float Afar = 0.2f;

    static readonly Material Surface = new(SceneryKind.Surface.Shader);
    static readonly Material Light = new(SceneryKind.Glow.Shader);

    public static SceneObject Show(this SceneObject owner, Model model) => owner.Show(model.ToMesh());

    public static SceneObject Show(this SceneObject owner, Mesh mesh) =>
        owner.AddComponent<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials) = (mesh, [Surface])).Owner;

    public static void AddGlow(this SceneObject owner, Vector3 centre, float radius, Color color, float strength)
    {
        var halo = new Model();
        halo.LightHalo(centre, radius, color, strength);
        new SceneObject("Glow", owner).AddComponent<MeshRenderer>(renderer =>
            (renderer.Mesh, renderer.Materials, renderer.Shadows) = (halo.ToMesh(), [Light], ShadowCasting.Off));
    }

    /// <summary>All that it shows by now is left out from far away.</summary>
    public static void HideFromAfar(this SceneObject owner, float size) => owner.AddComponent<LevelOfDetail>(detail =>
        (detail.Size, detail.Levels) = (size, [new DetailLevel(Speck, [.. owner.GetComponentsInChildren<MeshRenderer>(includeInactive: true)])]));

    static void AddFormForAfar(this SceneObject owner, Mesh form)
    {
        form.StaysWhole = true;
        var shown = new SceneObject("Afar", owner) { Layer = owner.Layer }.Show(form).GetComponent<MeshRenderer>();
        var detail = owner.GetComponent<LevelOfDetail>()!;
        detail.Levels = [detail.Levels[0] with { ScreenHeight = Afar }, new DetailLevel(Speck, [shown])];
    }

    /// <summary>It stands on the object's origin.</summary>
    public static BoxCollider AddBox(this SceneObject owner, Vector3 size, bool isTrigger = false) => owner.AddComponent<BoxCollider>(box =>
        (box.Center, box.Size, box.IsTrigger) = (Vector3.UnitY * (size.Y / 2), size, isTrigger));

    public static GameSoundCue AddSound(this SceneObject owner, string name) =>
        owner.AddComponent<GameSoundCue>(cue => cue.sound = Assets.Require<SoundEvent>($"audio/effects/{name}"));

    public static SceneObject OnTrack(this SceneObject owner) => owner.AddComponent<RacetrackRelative>().Owner;

    /// <summary>Something that wrecks whoever runs into it. Cars on the ground pass through whatever has no body.</summary>
    public static SceneObject Obstacle(string name) =>
        new SceneObject(name) { Layer = GameLayers.Obstacle }.AddComponent<RigidBody>(body => body.IsKinematic = true).Owner;

    /// <summary>An obstacle that nitro bursts into the pieces it is made of.</summary>
    /// <param name="whole">What it looks like before, unless that is all its pieces.</param>
    /// <param name="trianglesAfar">Of a form for the distance that keeps its colours and lamps. Without one the quality decides what is lost.</param>
    public static SceneObject Breakable(string name, Vector3 size, string sound, IReadOnlyList<Model> pieces, Model? whole = null,
        int trianglesAfar = 0)
    {
        var owner = Obstacle(name);
        var fractured = AddPieces(owner, pieces, whole, trianglesAfar);
        fractured.destructibleRoot.AddBox(size);
        owner.AddComponent<DestructibleFracturedDeathObstacle>(obstacle => obstacle.fracturedObject = fractured)
            .OnDestruct.Add(owner.AddSound(sound), cue => cue.Play());
        return owner;
    }

    /// <summary>Something that bursts at anybody's touch and harms nobody.</summary>
    /// <param name="whole">What it looks like before; the pieces together unless given.</param>
    public static SceneObject Flimsy(string name, Vector3 size, IReadOnlyList<Model> pieces, Model? whole = null)
    {
        var owner = new SceneObject(name) { Layer = GameLayers.Trigger }.OnTrack();
        var fractured = AddPieces(owner, pieces, whole);
        // He may be through before they burst: slower pieces would ride along between him and the camera.
        fractured.velocityForceMultiplier = 1.45f;
        owner.AddBox(size, isTrigger: true);
        owner.AddComponent<DestructibleTriggerObstacle>(obstacle => (obstacle.fracturedObject, obstacle.once) = (fractured, true))
            .OnDestruct.Add(owner.AddSound("hit-soft"), cue => cue.Play());
        return owner;
    }

    static BakedFracturedObject AddPieces(SceneObject owner, IReadOnlyList<Model> pieces, Model? whole, int trianglesAfar = 0)
    {
        whole ??= Model.Of([.. pieces]);
        var mesh = whole.ToMesh();
        var intact = new SceneObject("Whole", owner) { Layer = owner.Layer }.Show(mesh);
        intact.HideFromAfar(mesh.Bounds.Size.Length());
        if (trianglesAfar > 0)
            intact.AddFormForAfar(Simplifier.Reduce(whole, trianglesAfar).ToMesh());
        var broken = new SceneObject("Pieces", owner);
        foreach (var piece in pieces)
        {
            var centre = Bounds.Around([.. piece.Vertices.Select(vertex => vertex.Position)]).Center;
            new SceneObject("Piece", broken).Show(piece.Copy().Moved(-centre)).Transform.LocalPosition = centre;
        }
        return owner.AddComponent<BakedFracturedObject>(fractured =>
        {
            (fractured.destructibleRoot, fractured.fracturesRoot, fractured.fracturesLayer) = (intact, broken, GameLayers.Shards);
            fractured.particles = ParticleKit.PickUp(owner, WorldColors.Yellow);
            fractured.fracturesLifetime = new RangeValue(3, 4);

            // A little faster than whoever broke them, the pieces stay before his eyes for a moment.
            (fractured.velocityForceMultiplier, fractured.explosionForceMultiplier) = (1.12f, 0.15f);
        });
    }
}
