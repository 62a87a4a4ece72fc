/*
 * Registers the boot scene under its name, starts the program with it and builds its contents.
 * Build makes the UI frame, then a root object that carries the lifetime scope, the camera, the
 * picture effects and the game scope. The game scope is handed its configs and shared objects
 * here, so a new asset that it needs has to be assigned in this callback.
 */
using Dova.Audio;
using Dova.Camera;
using Dova.CarPhysics;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Difficulty;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Input;
using Dova.Engine.Rendering;
using Dova.FeaturesDefineSymbols;
using Dova.Inputs;
using Dova.Music;
using Dova.Persistence;
using Dova.Remote;
using Dova.UI;
using Panto;

namespace Dova.EntryPoint;

/// <summary>The scene that the program starts with and keeps for its whole run.</summary>
public static class BootScene
{
    // No constant: the program must keep its reference to this library, which start methods are found by.
    public static string Name => "Boot";

    /// <summary>
    /// Start passes on the name alone, so the scene must be known under it before the first scene
    /// is asked for.
    /// </summary>
    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register() => Scenes.Register(Name, Build);

    /// <summary>Starts the program with this scene. When that fails, the player is told why.</summary>
    public static void Start()
    {
        try
        {
            App.Start(Name);
        }
        catch (Exception e)
        {
            // The exception isn't thrown again: Start returns normally to its caller after the
            // failure has been shown.
            FailedStartScene.Show(e);
        }
    }

    static void Build()
    {
        var frame = UIFrameUtility.CreateDefaultUIFrame();
        // The camera, the effects and the game scope hang below this object and share its life.
        // The UI frame is made apart from it.
        var root = new SceneObject("Root");
        root.AddComponent<RootLifetimeScope>();
        var camera = new SceneObject("Game camera", root);
        GameCamera.Create(camera);
        camera.AddComponent<AudioListener>();
        // Kept in a variable because the game scope below needs this same component.
        var effects = new SceneObject("Effects of the picture", root).AddComponent<PostProcessing>();
        new SceneObject("Game", root).AddComponent<GameScope>(scope =>
        {
            scope.uiFrame = frame;
            scope.uiConfig = Assets.Require<UIConfig>("configs/UIConfig");
            scope.gameConfig = Assets.Require<GameConfig>("configs/GameConfig");
            scope.carTrackPhysicsConfig = Assets.Require<CarTrackPhysicsConfig>("configs/CarTrackPhysicsConfig");
            scope.inputsControllerConfig = Assets.Require<InputsControllerConfig>("configs/InputsControllerConfig");
            // Must come after the line above, since the pad is created from the config that was
            // just put into the scope.
            scope.joystick = SteeringPad.Create(scope.inputsControllerConfig);
            scope.levels = Assets.Require<LevelsConfig>("configs/LevelsConfig");
            scope.levelsSequence = Assets.Require<DoubleSequenceLevelsConfig>("configs/LevelsSequence");
            scope.difficultyConfig = Assets.Require<DifficultyConfig>("configs/DifficultyConfig");
            scope.carInputActions = Assets.Require<InputActions>("input/game");
            scope.audioConfig = Assets.Require<AudioConfig>("audio/AudioConfig");
            scope.remoteConfig = Assets.Require<RemoteConfig>("configs/RemoteConfig");
            scope.widgetConfig = Assets.Require<WidgetConfig>("configs/WidgetConfig");
            scope.musicConfig = Assets.Require<MusicConfig>("audio/MusicConfig");
            scope.featuresDefineSymbolsConfig = Assets.Require<FeaturesDefineSymbolsConfig>("configs/FeaturesDefineSymbolsConfig");
            scope.globalPostProcessingVolume = effects;
            // This is the rig of the registered template itself; no copy is made here. The
            // template has to be registered by now, or the lookup fails at this line.
            scope.cameraRig = Templates.Find(CameraRigTemplate.Path)!.GetComponent<CameraRig>()!;
            scope.saveConfig = Assets.Require<SaveConfig>("configs/SaveConfig");
            // Nothing can stand in for the key: the player's save would look broken.
            if (string.IsNullOrEmpty(scope.saveConfig.ScrambleKey))
                throw new ContentException("content/configs/SaveConfig.json names no key for the save.");
        });
    }
}
