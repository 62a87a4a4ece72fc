using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Rendering;

namespace Dova.Camera;

/// <summary>The one camera that films the game. Everything that has to do with the picture reaches it through here.</summary>
public sealed class GameCamera : Component
{
    [Authored] CameraComponent? camera;
    [Authored] CameraBrain? brain;

    public CameraComponent Camera => camera!;

    /// <summary>Chooses the virtual camera that the picture is taken from.</summary>
    public CameraBrain Brain => brain!;

    public static GameCamera Create(SceneObject owner)
    {
        var game = owner.AddComponent<GameCamera>();
        game.brain = owner.AddComponent<CameraBrain>(b => b.Blends = Assets.Require<CameraBlendsConfig>("configs/race/camera/Blends").Blends);
        game.camera = owner.GetComponent<CameraComponent>();
        game.camera!.CullingMask = ~LayerMask.OfLayer(Core.GameLayers.Preview);
        return game;
    }

    public void SetActive(bool active)
    {
        if (camera.IsAlive())
            camera.Owner.SetActive(active);
        if (brain.IsAlive())
            brain.Enabled = active;
    }
}

/// <summary>How the picture passes from camera to camera.</summary>
public sealed class CameraBlendsConfig : Asset
{
    public CameraBlend[] Blends = [];
}
