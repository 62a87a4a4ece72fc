using System.Diagnostics;
using Dova.Engine.Tasks;

namespace Dova.Engine.Rendering;

/// <summary>A thing as it may come to be seen, be it out of sight or switched off now.</summary>
/// <param name="Materials">Those that it will have then; without any, its own.</param>
/// <param name="IsNear">All bones carry its mesh, and it keeps all its triangles, as in rooms.</param>
public readonly record struct Appearance(Renderer Renderer, Material?[]? Materials = null, bool IsNear = false);

public sealed partial class WorldRenderer
{
    /// <summary>What is readied one a frame, the next one last.</summary>
    readonly List<Appearance> due = [];

    bool hasWarmedUp;

    /// <summary>
    /// Does over some frames what the first picture of each thing would have to: its mesh and textures go into graphics memory and its shaders
    /// are used once, and so are those of all effects. Nothing of it is seen. What isn't among these things may leave graphics memory.
    /// </summary>
    /// <param name="camera">The one that will see them.</param>
    public async Task WarmUpAsync(CameraComponent camera, IReadOnlyList<Appearance> things)
    {
        // A load screen goes on moving meanwhile.
        const int ThingsAtOnce = 2;
        const double MostMilliseconds = 30;

        assets.LookAnew();
        // What other threads still make would be waited for here.
        await Wait.Until(() => !(Mesh.IsAnyComing || PixelTexture.IsAnyComing) || Screen.Visibility == ScreenVisibility.None);
        // A software driver takes far more memory for a shader than it fills. What nobody has touched yet costs nothing.
        if (!hasWarmedUp)
            Memory.TrimHeap();
        hasWarmedUp = true;
        var began = Stopwatch.GetTimestamp();
        // All shaders first: between the meshes they would take more memory, and some drivers compile several at once.
        foreach (var thing in things)
        {
            Compile(thing);
            await Rest();
        }
        foreach (var some in things.Chunk(ThingsAtOnce))
        {
            WarmUp(camera, some);
            await Rest();
        }
        WarmUp(camera, []);
        sky.WarmUp(frame.SunColour);
        effects.WarmUp(pictures.For(camera.Target, Quality.Current));
        PixelTexture.ForgetExpected();
        assets.FreeLastLevelsPrograms();
        state.ForgetCompiler();

        async ValueTask Rest()
        {
            if (Stopwatch.GetElapsedTime(began).TotalMilliseconds < MostMilliseconds)
                return;
            await Wait.NextPicture();
            began = Stopwatch.GetTimestamp();
        }
    }

    /// <summary>Readies further things that nobody waits for, one a frame.</summary>
    /// <param name="isIdle">Asked in each frame whether it may go on.</param>
    public Task WarmUpAsync(CameraComponent camera, IReadOnlyList<Appearance> things, Func<bool> isIdle)
    {
        for (var i = things.Count - 1; i >= 0; i--)
            if (IsEverDrawn(things[i].Renderer))
                due.Add(things[i]);
        return WarmUpDueAsync(camera, isIdle);
    }

    /// <summary>Things that have gone are no longer due: each would keep its whole level in memory until somebody is idle.</summary>
    internal void ForgetGone() => due.RemoveAll(thing => !thing.Renderer.IsAlive());

    // Apart from the above: what such a method is given lives as long as it waits.
    async Task WarmUpDueAsync(CameraComponent camera, Func<bool> isIdle)
    {
        while (due.Count > 0)
        {
            await Wait.NextFrame();
            await Wait.Until(isIdle);
            if (due.Count == 0)
                return;
            var next = due[^1];
            due.RemoveAt(due.Count - 1);
            WarmUp(camera, [next]);
        }
    }

    void Compile(in Appearance thing)
    {
        if (!thing.Renderer.IsAlive() || IsLeftOut(thing.Renderer) || thing.Renderer.ExpectedMesh is not { IsDisposed: false } mesh)
            return;
        foreach (var material in thing.Materials ?? thing.Renderer.Materials)
            if (material != null)
                assets.Find(material.Shader, material.Keywords | ShaderGlobals.Keywords,
                    isSkinned: thing.Renderer is SkinnedMeshRenderer && mesh.BindPoses.Length > 0, isShadow: false);
    }

    void WarmUp(CameraComponent camera, Appearance[] things)
    {
        things = Array.FindAll(things, thing => thing.Renderer.IsAlive() && !IsLeftOut(thing.Renderer));
        // Mirrored pictures need all shaders at once: they come when those are ready.
        Prepare(takesMirrored: things.Length == 0);
        var picture = pictures.For(camera.Target, Quality.Current);
        shadows.Aim(camera, SunLight.Current, Quality.Current);
        BindShared();
        for (var i = 0; i < shadows.Count; i++)
        {
            shadows.Begin(i);
            shadowLists[i].WarmUp(things, state);
        }
        shadows.End();
        picture.Light.Bind();
        state.Prepare(picture);
        state.BeginWorld();
        world.WarmUp(things, state);
    }

    /// <summary>Clothes, of which riders have dozens, only hold what their outfit is made from.</summary>
    static bool IsEverDrawn(Renderer thing) => thing.Materials is not [null] && !IsLeftOut(thing)
        && (thing.Shadows != ShadowCasting.ShadowsOnly || Quality.Current.ShadowDistance > 0);

    /// <summary>This quality never draws it.</summary>
    static bool IsLeftOut(Renderer thing) => thing.Owner.GetComponentInParent<LevelOfDetail>(includeInactive: true)?.LeavesOut(thing) == true;
}
