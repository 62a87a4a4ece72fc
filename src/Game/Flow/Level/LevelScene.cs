using Dova.Core.Cars;
using Dova.Culling;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;
using Dova.Remote;
using Dova.Tracks;
using Dova.World;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>The scene of a level, made from its plan. Scenes are named like the folders of the levels.</summary>
public static class LevelScene
{
    /// <summary>A falling car is out of the race this far below the edge it missed.</summary>
    const float DeathZoneDepth = 9;
    const float DeathZoneHeight = 6, WidestDeathZone = 90;

    /// <summary>A standing bike's root is so high over the road. Set down lower, its springs throw it into the air.</summary>
    const float GridHeight = 0.25f;

    /// <summary>Landmarks and the sea are seen from so far.</summary>
    const float HorizonDistance = 4000;

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        foreach (var name in LevelFiles.Names)
            Scenes.Register(name, () =>
            {
                CheckLaps(LevelFiles.Load(name));
                var plan = Build(name);
                new SceneObject("Horizon").AddComponent<OverrideCameraFarClipDistanceBehaviour>(far => far.farClipDistance = HorizonDistance);
                new SceneObject("Level").AddComponent<LevelScope>(scope =>
                {
                    scope.aiObstaclesSensorConfig = Assets.Require<AIObstacleSensorConfig>("configs/race/AIObstacleSensorConfig");
                    scope.aiPlayerSensorConfig = Assets.Require<AIPlayerSensorConfig>("configs/race/AIPlayerSensorConfig");
                    scope.vehiclesCullingConfig = Assets.Require<VehiclesCullingConfig>("configs/cars/VehiclesCullingConfig");
                    scope.levelMusic = plan.LevelMusic;
                    scope.levelReverbZone = new SceneObject("Acoustics").AddComponent<ReverbZone>();
                    MaskRules.Check(name, scope.aiObstaclesSensorConfig, Assets.Require<GameConfig>("configs/race/GameConfig"),
                        Assets.Require<NitroConfig>("configs/cars/NitroConfig"),
                        Assets.Require<RemoteConfig>("configs/race/RemoteConfig").AIConfigs);
                });
            });
    }

    /// <summary>A race of several laps on an open track would never end.</summary>
    public static void CheckLaps(LevelPlan plan)
    {
        var laps = Assets.Require<LevelConfig>(LevelFiles.RaceOf(plan.Name)).Laps;
        if (laps < 1 || laps > 1 && !plan.IsCircuit)
            LevelRules.Refuse(plan, "a race has one lap, or more if its track has \"IsCircuit\"", $"{laps} laps");
    }

    /// <summary>Reads a level, and refuses it if it breaks any rule.</summary>
    public static LevelPlan Build(string name)
    {
        var plan = LevelFiles.Load(name);
        JumpRules.Check(plan);
        Build(plan, track => RoadRules.Check(plan, track.Path));
        return plan;
    }

    /// <param name="laid">Gets the track before anything is put on it.</param>
    public static void Build(LevelPlan plan, Action<Racetrack>? laid = null)
    {
        new SceneObject("Road meshes").AddComponent<RacetrackMeshManager>();
        var track = LevelTrack.Create(plan, (_, surface, isBent) => SolidRoad.Find(surface, isBent));
        laid?.Invoke(track);
        var root = track.Owner;

        Place<TrackStart>(root, "Start", plan.StartLine).positions = [.. plan.Grid.Select(place => new Vector3(place.X, GridHeight, place.Y))];
        Place<TrackFinish>(root, "Finish", plan.FinishLine);
        FinishCutscene.AddTo(root);
        AddDeathZones(plan, track);
        VehicleGate.PlaceAll(plan, root);
        LevelObjects.Add(plan, track);
        foreach (var relative in root.GetComponentsInChildren<IRacetrackRelative>(includeInactive: true))
            relative.PositionOnRacetrack();

        root.AddComponent<RespawnTrack>(respawn =>
        {
            respawn.racetrack = track;
            respawn.segments = SafeStretches.Find(track);
            respawn.obstaclePoints = ObstaclePoints.Find(track, respawn.segments);
            // Only an obstacle that lies ahead of the place where a car comes back decides its lane.
            respawn.maxNearbyDistance = 0;
            respawn.respawnBackOffset = ObstaclePoints.RunUp;
            respawn.forwardTolerance = ObstaclePoints.RunUp + 4;
        });
        new SceneObject("Skid marks").AddComponent<SkidMarks>(marks => marks.Materials = [new Material("marks") { Order = -2 }]);
        if (WorldRenderer.Current != null)
            LevelScenery.Build(plan, track).GetComponentInChildren<Weather>(includeInactive: true)?.Owner.AddComponent<ParticleFieldEmitter>();
    }

    static T Place<T>(SceneObject root, string name, float z) where T : Component, new()
    {
        var component = new SceneObject(name, root).AddComponent<T>();
        component.GetComponent<RacetrackRelative>()!.position = new Vector3(0, 0, z);
        return component;
    }

    static void AddDeathZones(LevelPlan plan, Racetrack track)
    {
        var z = 0f;
        foreach (var curve in track.Curves)
        {
            if (curve.IsEmpty && !plan.IsFlown(z + curve.Length / 2))
            {
                var zone = new SceneObject("Death zone", track.Owner) { Layer = GameLayers.Trigger };
                zone.AddComponent<RacetrackRelative>(r => r.position = new Vector3(0, -DeathZoneDepth, z + curve.Length / 2));
                zone.AddComponent<BoxCollider>(box =>
                {
                    // It leans with the gap: much longer, and its end would stick out of the ramp.
                    box.Size = new Vector3(0, DeathZoneHeight, curve.Length + 16);
                    box.Size = box.Size with { X = 2 * RoomBeside(track, z + curve.Length / 2, box.Size) };
                    box.IsTrigger = true;
                });
                zone.AddComponent<CarPhysicalTrigger>(trigger => trigger.checkPlayerCarOnly = true);
                zone.AddComponent<DeathZoneTrigger>();
            }
            z += curve.Length;
        }
    }

    /// <summary>How far a death zone reaches to either side of a gap: never into riders on another part of the track.</summary>
    static float RoomBeside(Racetrack track, float middle, Vector3 size)
    {
        const float RiderHeight = 3, Step = 2, Margin = 1;

        track.CalcWorldPos(new Vector3(0, 0, middle), out var worldFromSegment, out _, out var offset);
        if (!Matrix4x4.Invert(worldFromSegment, out var segmentFromWorld))
            return WidestDeathZone / 2;
        var room = WidestDeathZone / 2;
        for (var distance = 0f; distance < track.RacetrackLength; distance += Step)
        {
            var place = Vector3.Transform(track.CalcWorldPos(new Vector3(0, 0, distance), out _, out _, out _), segmentFromWorld);
            var isBeside = MathF.Abs(distance - middle) > size.Z / 2 + TrackCurves.TemplateHalfWidth
                && MathF.Abs(place.Z - offset) < size.Z / 2 + TrackCurves.TemplateHalfWidth
                && MathF.Abs(place.Y + DeathZoneDepth) < size.Y / 2 + RiderHeight;
            if (isBeside)
                room = Math.Min(room, MathF.Abs(place.X) - TrackCurves.TemplateHalfWidth - Margin);
        }
        return Math.Max(room, TrackCurves.TemplateHalfWidth);
    }
}
