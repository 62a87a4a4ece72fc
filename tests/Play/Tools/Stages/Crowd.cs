using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;

namespace Dova.Play.Stages;

/// <summary>As much as a full race may show: over 500,000 triangles in over 300 draws, with shadows and effects, all of it moving.</summary>
static class Crowd
{
    const int Kinds = 120, OfEachKind = 3, Columns = 22;

    static readonly List<Transform> Moving = [];

    public static void Build()
    {
        Moving.Clear();
        var sun = new SceneObject("Sun");
        sun.Transform.LookAt(new Vector3(0.3f, -1, 0.4f));
        sun.AddComponent<SunLight>();
        sun.AddComponent<SceneEnvironment>();
        sun.AddComponent<PostProcessing>();
        for (var kind = 0; kind < Kinds; kind++)
        {
            var mesh = new Model().Ball(Vector3.Zero, new Vector3(0.4f), 29, Color.White).ToMesh();
            var material = new Material("actor").Set("_BaseColor", Color.Rgb((uint)(kind * 77_777 + 0x404040)));
            for (var i = 0; i < OfEachKind; i++)
            {
                var thing = new SceneObject("Thing");
                var place = kind * OfEachKind + i;
                thing.Transform.Position = new Vector3(place % Columns - Columns / 2f, 0, place / Columns);
                thing.AddComponent<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials) = (mesh, [material]));
                Moving.Add(thing.Transform);
            }
        }
        var camera = new SceneObject("Camera").AddComponent<CameraComponent>();
        camera.Transform.Position = new Vector3(0, 9, -14);
        camera.Transform.LookAt(new Vector3(0, 0, 6));
    }

    /// <summary>Everything takes a step, so that nothing can be kept from the last frame.</summary>
    public static void Move(int frame)
    {
        foreach (var transform in Moving)
            transform.LocalPosition = transform.LocalPosition with { Y = 0.1f * (frame % 5) };
    }
}
