using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;
using Dova.World;
using Weftline;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>A road block with a warning sign over it, made of the pieces into which it breaks.</summary>
static class BarrierTemplate
{
    public const string Path = LevelRules.Barrier;
    public const float Width = LevelRules.BarrierWidth;
    const float Height = 1.15f;

    static readonly Vector2[] Sign = [new(-0.8f, -0.6f), new(0.8f, -0.6f), new(0, 0.8f)];

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register() => Templates.Register(Path, Create);

    static SceneObject Create()
    {
        var material = new Material(SceneryKind.Surface.Shader);
        var pieces = CreatePieces();
        var barrier = new SceneObject("Barrier") { Layer = GameLayers.Obstacle };
        barrier.AddComponent<RacetrackRelative>();
        // Cars on the ground pass through whatever has no body.
        barrier.AddComponent<RigidBody>(body => body.IsKinematic = true);
        var whole = new SceneObject("Whole", barrier) { Layer = GameLayers.Obstacle };
        whole.AddComponent<BoxCollider>(box => (box.Center, box.Size) = (new(0, Height / 2, 0), new(Width, Height, 0.5f)));
        whole.AddComponent<MeshRenderer>(renderer =>
            (renderer.Mesh, renderer.Materials) = (Model.Of([.. pieces.Select(piece => piece.Shape.Moved(piece.Centre))]).ToMesh(), [material]));

        var broken = new SceneObject("Pieces", barrier);
        foreach (var (centre, shape) in pieces)
        {
            var piece = new SceneObject("Piece", broken);
            piece.Transform.LocalPosition = centre;
            piece.AddComponent<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials) = (shape.ToMesh(), [material]));
        }
        var fractured = barrier.AddComponent<BakedFracturedObject>(f => (f.destructibleRoot, f.fracturesRoot, f.fracturesMass) = (whole, broken, 6));
        barrier.AddComponent<DestructibleFracturedDeathObstacle>(obstacle => obstacle.fracturedObject = fractured);
        return barrier;
    }

    static List<(Vector3 Centre, Model Shape)> CreatePieces()
    {
        const int Stripes = 6;
        const float Stripe = Width / Stripes;
        var pieces = new List<(Vector3, Model)>();
        for (var i = 0; i < Stripes; i++)
            for (var board = 0; board < 2; board++)
                pieces.Add((new((i - (Stripes - 1) / 2f) * Stripe, 0.42f + board * 0.52f, 0),
                    new Model().Box(Vector3.Zero, new(Stripe, 0.4f, 0.12f), 0.02f, (i + board) % 2 == 0 ? Palette.Magenta.Lamp(0.12f) : Palette.OffWhite.Coat(0.4f))));
        foreach (var x in (float[])[-1, 1])
        {
            pieces.Add((new(x * Width * 0.38f, 0.5f, 0.1f), new Model().Box(Vector3.Zero, new(0.12f, 1, 0.12f), 0.02f, Palette.Steel)
                .Box(new(0, -0.45f, 0), new(0.24f, 0.1f, 0.9f), 0.03f, Palette.Steel)));
            pieces.Add((new(x * Width * 0.38f, Height + 0.12f, 0), new Model().Ball(Vector3.Zero, new(0.14f), 8, Palette.Orange.Lamp(0.7f))));
        }
        pieces.Add((new(0, 2.2f, 0.1f), new Model().Plate(Sign, 0.08f, 0.02f, Palette.Yellow.Lamp(0.35f)).Rod(new(0, -1.9f, 0.06f), new(0, -0.5f, 0.06f), 0.05f, 6, paint: Palette.Steel)
            .Box(new(0, 0.06f, -0.06f), new(0.14f, 0.5f, 0.06f), 0.02f, Palette.Navy).Box(new(0, -0.36f, -0.06f), new(0.14f, 0.14f, 0.06f), 0.02f, Palette.Navy)));
        return pieces;
    }
}
