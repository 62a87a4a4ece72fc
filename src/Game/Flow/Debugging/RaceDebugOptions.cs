/*
 * Restarts, finishes or rearranges the running race from the developers' panel. OnRaceInitialized
 * supplies the race and its cars, which finishing, teleporting and disabling bots need, while
 * Initialize fills the list of remote vehicle configs. Changes that a running race would not pick
 * up, such as the camera rig or a vehicle config, are stored first and followed by Restart, which
 * loads the same level again. Teleport is static so that the developers' keys can share it.
 */
using System.ComponentModel;
using Dova.Camera;
using Dova.Commands;
using Dova.Core.Commands;
using Dova.Debugging;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Remote;
using Dova.Tracks;

namespace Dova.Core.Levels;

/// <summary>What developers can do to the running race from their panel.</summary>
public sealed class RaceDebugOptions(IRemoteVehiclesConfigDebugger remoteVehiclesConfigDebugger) : DebugOptions, IRaceInitSubSystem
{
    public const float TeleportationDistance = 100;
    const string Race = "Race";

    [Inject] readonly ILevelsConfigProvider levels = null!;
    [Inject] readonly LevelConfig levelConfig = null!;
    [Inject] readonly CommandsFactory commands = null!;
    [Inject] readonly TrackCache track = null!;
    [Inject] readonly ICameraRigTemplateProvider cameraRigTemplateProvider = null!;
    [Inject] readonly GameConfig gameConfig = null!;
    [Inject] readonly RaceDebugSystem keys = null!;

    RaceSystem raceSystem = null!;
    /// <summary>
    /// The player's car is expected at index 0, where the teleport buttons take it from. Empty
    /// until the race is initialized.
    /// </summary>
    CarRaceData[] cars = [];

    [Category(Race)]
    public DropdownOptionData PhysicsConfigRemoteOptions { get; private set; } = new([]);

    [Category(Race)]
    public bool FPVCamera
    {
        get => gameConfig.UseFirstPersonCameraMode;
        set
        {
            gameConfig.UseFirstPersonCameraMode = value;
            // The template is swapped before the restart, so the reloaded race begins with it.
            // Switching the mode off sets the template to null.
            cameraRigTemplateProvider.Template = value ? Templates.Find(CameraRigTemplate.FirstPersonPath)!.GetComponent<CameraRig>()! : null!;
            Restart();
        }
    }

    [Category(Race)]
    public bool DebugKeys { get => keys.IsEnabled; set => keys.IsEnabled = value; }

    /// <summary>Drops a car onto the middle of the road, as if it had come back there.</summary>
    public static void Teleport(CarRaceData car, TrackCache track, float distance)
    {
        // The three numbers are the offset across the road, the height above it and the distance
        // along it. Distances before the start are held at 0: going back 100 from 40 gives -60, so
        // the car lands at 0.
        car.SetDown(track, new Vector3(0, 2, Math.Max(0, distance)), speed: 0);
        car.CarRespawnTrigger.OnRespawn();
    }

    public override void Initialize()
    {
        base.Initialize();
        // The ids are read once and kept by the handler below, so a chosen position means the same
        // config as the name shown. If no listed id is the applied one, position 0 is selected.
        string[] ids = [.. remoteVehiclesConfigDebugger.VehiclesConfigsOverridesData.Select(data => data.Id)];
        PhysicsConfigRemoteOptions = new DropdownOptionData(ids)
            { SelectionIndex = Math.Max(0, Array.IndexOf(ids, remoteVehiclesConfigDebugger.AppliedConfigId)) };
        PhysicsConfigRemoteOptions.SelectionChanged += index =>
        {
            remoteVehiclesConfigDebugger.ApplyConfigOverride(ids[index]);
            Restart();
        };
    }

    void IRaceInitSubSystem.OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas) =>
        (this.raceSystem, cars) = (raceSystem, carRaceDatas);

    [Category(Race)]
    public void Restart()
    {
        // The config is looked up again by id in the provider's list. If the level is not in it,
        // nothing is loaded and the panel stays open.
        if (Array.Find(levels.Configs, level => level.Id == levelConfig.Id) is not { } config)
            return;
        var command = commands.Create<LoadLevelCommand>();
        command.LevelConfig = config;
        command.ExecuteAsync().Forget(this);
        DebugPanel.Hide();
    }

    [Category(Race)]
    public void FinishRace()
    {
        raceSystem.FinishRace();
        DebugPanel.Hide();
    }

    [Category(Race)]
    public void DisableBots()
    {
        // Goes by identity and not by position. The cars stay in the array after being switched
        // off, so other code still finds them there.
        foreach (var car in cars.Where(car => !car.CarIdentityData.IsPlayer))
        {
            car.Controller.IsActive = false;
            car.CarController.Owner.SetActive(false);
        }
    }

    [Category(Race)]
    public void TeleportToNextPos() => Teleport(cars[0], track, cars[0].Car.TrackPosition.Z + TeleportationDistance);

    [Category(Race)]
    public void TeleportToPrevPos() => Teleport(cars[0], track, cars[0].Car.TrackPosition.Z - TeleportationDistance);
}
