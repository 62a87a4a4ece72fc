/*
 * Builds a small scene in code: light and surroundings, a ground, a ring of balls with one finish
 * each, and a camera that circles them. Build makes the objects once; after that only Turntable
 * works, turning the stand at each update.
 */
using System.Numerics;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;

namespace Dova.Player;

/// <summary>A few materials in the evening sun, for as long as the game has no scene of its own to start with.</summary>
static class Showroom
{
    /// <summary>
    /// Paired with Colours by index. The loop in Build counts these, so a finish without a colour
    /// would throw.
    /// </summary>
    static readonly Finish[] Finishes = [Finish.Lacquer, Finish.Metallic, Finish.Plastic, Finish.Cloth, Finish.Rubber, Finish.BrushedMetal];
    static readonly uint[] Colours = [0xFF6A1A, 0xE8ECF4, 0x2BD9FF, 0xFF3D81, 0x30323C, 0xFFC531];

    public static void Build()
    {
        var sun = new SceneObject("Sun");
        sun.Transform.LookAt(-new Vector3(0.45f, 0.42f, 0.78f));
        sun.AddComponent<SunLight>();
        var surroundings = new SceneObject("Surroundings");
        surroundings.AddComponent<SceneEnvironment>();
        surroundings.AddComponent<PostProcessing>();

        Add(new Model().Box(new(0, -0.5f, 0), new(400, 1, 400), 0, Color.Rgb(0x4A4D70)), "surface", Vector3.Zero);
        for (var i = 0; i < Finishes.Length; i++)
        {
            // Spaces the balls evenly on a circle of radius 2. With six, i = 1 is a sixth of a
            // turn: x is about 1.73 and z is 1.
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Finishes.Length);
            Add(new Model().Ball(Vector3.Zero, new Vector3(0.6f), 40, new Paint(Color.Rgb(Colours[i]), Finishes[i])), "actor", new Vector3(sin * 2, 0.6f, cos * 2));
        }

        var stand = new SceneObject("Camera stand");
        stand.AddComponent<Turntable>();
        // As a child of the stand at the centre, the camera is carried round when the stand turns.
        var camera = new SceneObject("Camera", stand).AddComponent<CameraComponent>();
        camera.FieldOfView = 45;
        camera.Transform.LocalPosition = new Vector3(0, 1.8f, -7);
        camera.Transform.LookAt(new Vector3(0, 0.9f, 0));
    }

    static void Add(Model model, string shader, Vector3 position)
    {
        var thing = new SceneObject(shader);
        thing.Transform.Position = position;
        thing.AddComponent<MeshRenderer>(renderer =>
        {
            renderer.Mesh = model.ToMesh();
            renderer.Materials = [new Material(shader)];
        });
    }

    sealed class Turntable : Component
    {
        /// <summary>
        /// Takes the angle from the clock instead of adding to the last one, so uneven frames don't
        /// change the pace: at time 10 it is 120.
        /// </summary>
        protected override void OnUpdate() => Transform.Rotation = Rotations.Euler(0, (float)Time.Now * 12, 0);
    }
}
