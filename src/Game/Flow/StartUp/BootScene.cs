using Dova.Camera;
using Dova.Core.Levels;
using Dova.Culling;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Canvas2D;
using Dova.Engine.Rendering;
using Dova.Inputs;
using Panto;

namespace Dova.EntryPoint;

/// <summary>The scene that the program starts with and keeps for its whole run.</summary>
public static class BootScene
{
    // No constant: the program must keep its reference to this library, which start methods are found by.
    public static string Name => "Boot";

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register() => Scenes.Register(Name, Build);

    /// <summary>Namespaces of what a level is made of.</summary>
    static readonly string[] LevelCode = ["Dova.Core.Levels", "Dova.Core.Cars", "Dova.CharacterMeta", "Dova.CarPhysics"];

    /// <summary>Lets other threads begin with what they can do of the start while this one opens the window.</summary>
    public static void Prepare()
    {
        RunAtStartAttribute.SearchAhead();
        FromContentAttribute.LearnAhead(typeof(GameScope));
        Font.LoadAhead();
        CompileAhead.Begin(typeof(GameScope).Assembly, LevelCode);
    }

    /// <summary>Starts the program with this scene. When that fails, the player is told why.</summary>
    public static void Start()
    {
        try
        {
            App.Start(Name);
        }
        catch (Exception e)
        {
            FailedStartScene.Show(e);
        }
    }

    static void Build()
    {
        var frame = UIFrameUtility.CreateDefaultUIFrame();
        var root = new SceneObject("Root");
        root.AddComponent<RootLifetimeScope>();
        var camera = new SceneObject("Game camera", root);
        var lens = GameCamera.Create(camera).Camera;
        camera.AddComponent<CameraCullingSystem>(culling =>
            (culling.camera, culling.config) = (lens, Assets.Require<CameraCullingConfig>("configs/race/camera/Culling")));
        camera.AddComponent<AudioListener>();
        var effects = new SceneObject("Effects of the picture", root).AddComponent<PostProcessing>();
        new SceneObject("Game", root).AddComponent<GameScope>(scope =>
        {
            FromContentAttribute.Fill(scope);
            scope.uiFrame = frame;
            scope.joystick = SteeringPad.Create(scope.inputsControllerConfig);
            scope.levels = LevelsConfig.OfAllFolders();
            scope.globalPostProcessingVolume = effects;
            scope.cameraRig = Templates.Find(CameraRigTemplate.Path)!.GetComponent<CameraRig>()!;
            // Nothing can stand in for the key: the player's save would look broken.
            if (string.IsNullOrEmpty(scope.saveConfig.ScrambleKey))
                throw new ContentException("content/configs/services/SaveConfig.json names no key for the save.");
        });
    }
}
