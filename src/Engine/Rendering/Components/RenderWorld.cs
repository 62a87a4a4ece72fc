/*
 * Keeps the lists that components join in OnEnable and leave in OnDisable, until App.Resetting
 * empties them.
 */
namespace Dova.Engine.Rendering;

/// <summary>What is there to be seen: renderers, cameras and lights that are switched on.</summary>
static class RenderWorld
{
    public static readonly List<Renderer> Renderers = new(1024);
    /// <summary>
    /// CameraComponent.OnEnable inserts by Depth, behind equals; a later change of Depth does not
    /// move the entry.
    /// </summary>
    public static readonly List<CameraComponent> Cameras = [];
    public static readonly List<SunLight> Suns = [];
    public static readonly List<SceneEnvironment> Environments = [];
    public static readonly List<PostProcessing> Effects = [];
    public static readonly List<ReflectionProbe> Probes = [];
    public static readonly List<LevelOfDetail> DetailGroups = [];

    static RenderWorld() => App.Resetting += Clear;

    public static void Add(Renderer renderer)
    {
        renderer.Place = Renderers.Count;
        Renderers.Add(renderer);
    }

    public static void Remove(Renderer renderer)
    {
        // The last renderer fills the gap, so nothing shifts but order is lost: removing place 1
        // of 5 moves the one at 4 there.
        var last = Renderers[^1];
        Renderers[renderer.Place] = last;
        last.Place = renderer.Place;
        Renderers.RemoveAt(Renderers.Count - 1);
        // Comes last, since the steps above still read the old place.
        renderer.Place = -1;
    }

    static void Clear()
    {
        Renderers.Clear();
        Cameras.Clear();
        Suns.Clear();
        Environments.Clear();
        Effects.Clear();
        Probes.Clear();
        DetailGroups.Clear();
    }
}
