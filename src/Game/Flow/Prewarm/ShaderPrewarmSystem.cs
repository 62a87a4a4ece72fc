using Dova.Camera;
using Dova.CharacterMeta;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;
using Dova.EntryPoint;
using Dova.Settings;
using Dova.VFX;
using Dova.World;
using Weftline;

namespace Dova.Prewarm;

/// <summary>Has shaders, meshes and textures ready before they are first drawn, so that no race stalls for them.</summary>
public sealed class ShaderPrewarmSystem(ShaderPrewarmConfig config, GameCamera gameCamera, SettingsController settingsController,
    InterfacePrewarm interfacePrewarm, RoomPrewarm roomPrewarm)
    : IGameEntryPointLoadable, IInitializable, IDisposable
{
    const string PrefsSaveKey = "ShaderWampup";
    const float ShotHeight = 5, SpawnDistance = 5, SpawnRadius = 2, LongTime = 100;

    /// <summary>Not the shared one: a race must be the same with and without a window.</summary>
    readonly RandomSource dice = new(1);

    Racetrack? currentLevelRacetrack;
    List<SceneObject> wearables = [];
    bool isLevelWarm, areRoomsWarm;

    public EntryPointLoadStage Stage => EntryPointLoadStage.BeforeGame;

    public bool IsPrewarmCompleted => Preferences.HasKey(PrefsSaveKey);

    public void Initialize() => Quality.LevelChanged += OnQualityChanged;

    public void Dispose() => Quality.LevelChanged -= OnQualityChanged;

    public async Task OnEntryPointLoading()
    {
        Log("Prewarm started");
        if (IsPrewarmCompleted)
        {
            Log("Skip first warmup. Already performed");
        }
        else
        {
            Log("Do first warmup.");
            await WarmupLevel();
            Preferences.SetInt(PrefsSaveKey, 1);
            Preferences.Flush();
            await Memory.GiveBack();
        }
        await interfacePrewarm.RunAsync();
        Log("Prewarm finished");
    }

    public void CompileShaders() => config.ShaderPrecompile.WarmUp();

    /// <summary>Works in slices of a frame each and tells which one has been done.</summary>
    public async Task CompileShadersAsync(int slice, Action<int>? progressCallback)
    {
        if (WorldRenderer.Current == null)
            return;
        var step = slice == 0 ? 0 : config.ShaderPrecompile.Count / slice;
        for (var i = 0; i <= slice && !config.ShaderPrecompile.WarmUpProgressively(step); i++)
        {
            progressCallback?.Invoke(i);
            await Wait.NextFrame();
        }
    }

    public void SetWarmupRacetrack(Racetrack racetrack) => (currentLevelRacetrack, isLevelWarm) = (racetrack, false);

    /// <summary>Readies what the camera sees now. The very first time takes seconds.</summary>
    public Task WarmupSeen()
    {
        var sight = new Frustum(gameCamera.Camera.ViewProjection);
        return WorldRenderer.Current?.WarmUpAsync(gameCamera.Camera,
            [.. Scenes.FindComponents<Renderer>().Where(thing => sight.Intersects(thing.Bounds)).Select(thing => new Appearance(thing))])
            ?? Task.CompletedTask;
    }

    /// <summary>Readies all that the level and its riders will ever show. Its frames pass without a window too, or the race would differ.</summary>
    public async Task WarmupLevel()
    {
        Log("Warmup started");
        if (!currentLevelRacetrack.IsAlive())
        {
            Log("No racetrack. Warmup aborted");
            return;
        }
        settingsController.RefreshMaterialQuality();
        var track = currentLevelRacetrack;
        var wasFilming = gameCamera.Camera.Enabled;
        gameCamera.Camera.Enabled = false;
        try
        {
            // The riders come with the level's first frame.
            await Wait.NextFrame();
            await OutfitMesh.RebuildStaleAsync();
            await SceneryCells.Shown();
            var camera = InstantiateWarmupCamera(track);
            if (WorldRenderer.Current != null)
                VfxWarmupSpawn(camera);
            await WarmupRenderers();
            Log("Do racetrack warmup");
            await DoPrewarmShots(camera, track, config.RacetrackShotsNumber);
            camera.Owner.Destroy();
        }
        finally
        {
            gameCamera.Camera.Enabled = wasFilming;
        }
        isLevelWarm = true;
        Log("Warmup finished");
    }

    static async Task DoPrewarmShots(CameraComponent camera, Racetrack track, int shotsNumber)
    {
        var place = camera.GetComponent<RacetrackRelative>()!;
        for (var i = 0; i < shotsNumber; i++)
        {
            place.position = new Vector3(0, ShotHeight, track.Path.TotalLength / shotsNumber * i);
            place.PositionOnRacetrack();
            if (Screen.Visibility != ScreenVisibility.None)
                camera.Render();
            await Wait.NextFrame();
        }
    }

    static void Log(string message) => Engine.Log.Info($"<color=green>[ShaderPrewarm]</color> {message}");

    /// <summary>Also what no shot sees: it is switched off, or not there yet.</summary>
    async Task WarmupRenderers()
    {
        if (WorldRenderer.Current is not { } renderer)
            return;
        CompileShaders();
        var things = Scenes.FindComponents<Renderer>(includeInactive: true);
        // The first start line has time for the rooms.
        var later = areRoomsWarm ? [] : RoomPrewarm.FindRenderers();
        var inRooms = areRoomsWarm ? RoomPrewarm.InRooms(things.OfType<SkinnedMeshRenderer>()) : [];
        await renderer.WarmUpAsync(gameCamera.Camera,
            [.. things.Where(thing => !later.Contains(thing)).Select(thing => new Appearance(thing)), .. inRooms, .. Turning()]);
        wearables = [];
        if (!areRoomsWarm)
            roomPrewarm.RunAsync(renderer).Forget(this);
        areRoomsWarm = true;
    }

    /// <summary>Riders change their vehicles in mid-race, whatever they wear.</summary>
    IEnumerable<Appearance> Turning()
    {
        var due = wearables;
        foreach (var effect in Scenes.FindComponents<DissolveTransitionEffect>(includeInactive: true))
            if (effect.Owner.GetComponentInParent<CarScope>(includeInactive: true) is { } car)
            {
                foreach (var look in due.Prepend(car.Owner).SelectMany(effect.Turning))
                    yield return look;
                due = [];
            }
    }

    /// <summary>Another quality has other shaders. Better that the settings stall than the race.</summary>
    void OnQualityChanged(int previous, int level)
    {
        if (isLevelWarm && WorldRenderer.Current != null)
            WarmupAgain().Forget(this);
    }

    async Task WarmupAgain()
    {
        // All others who follow the quality have done so by then.
        await Wait.EndOfWork();
        await SceneryCells.Shown();
        if (!currentLevelRacetrack.IsAlive())
            return;
        settingsController.RefreshMaterialQuality();
        var camera = InstantiateWarmupCamera(currentLevelRacetrack);
        // No load screen hides the effects, and the race may begin meanwhile.
        camera.Transform.Position -= Vector3.UnitY * 2 * camera.FarClip;
        VfxWarmupSpawn(camera);
        await WarmupRenderers();
        camera.Owner.Destroy();
        await Wait.NextFrame();
        await Memory.GiveBack();
    }

    CameraComponent InstantiateWarmupCamera(Racetrack racetrack)
    {
        var owner = Templates.Instantiate(Templates.Find(config.PrewarmCameraTemplate)!, racetrack.Owner);
        owner.AddComponent<RacetrackRelative>();
        var camera = owner.GetComponent<CameraComponent>()!;
        camera.CopyFrom(gameCamera.Camera);
        return camera;
    }

    void VfxWarmupSpawn(CameraComponent camera)
    {
        foreach (var particles in Spawn(camera, config.VfxWarmup, "effect").SelectMany(root => root.GetComponentsInChildren<ParticleSystem>()))
        {
            (particles.StartSpeed, particles.IsLooping, particles.RateOverTime) = (Vector2.One, true, 20);
            particles.Play(withChildren: false);
            particles.Simulate(LongTime);
        }
        foreach (var trail in Spawn(camera, config.TrailsWarmup, "trail").SelectMany(root => root.GetComponentsInChildren<TrailRenderer>()))
        {
            (trail.Enabled, trail.IsEmitting, trail.TrailTime) = (true, true, LongTime);
            trail.Clear();
            trail.AddPosition(trail.Transform.Position);
            trail.AddPosition(trail.Transform.Position + Vector3.UnitY * 2);
        }
        wearables = Spawn(camera, config.OtherWarmup, "other");
    }

    List<SceneObject> Spawn(CameraComponent camera, string[] paths, string list)
    {
        var spawned = new List<SceneObject>();
        foreach (var (index, path) in paths.Index())
        {
            if (Templates.Find(path) is not { } template)
            {
                Engine.Log.Error($"The {list} warm-up list has no template at index {index}.", config);
                continue;
            }
            var place = camera.Transform.Position + camera.Transform.Forward * SpawnDistance + dice.OnUnitSphere() * SpawnRadius;
            spawned.Add(Templates.Instantiate(template, place, Quaternion.Identity, camera.Owner));
            spawned[^1].SetActive(true);
        }
        return spawned;
    }
}
