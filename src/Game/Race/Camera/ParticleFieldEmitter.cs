using Dova.Camera;
using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Core.Levels;

/// <summary>Particles that are all around the camera wherever it goes, such as rain. Whatever draws them comes after.</summary>
[ExecutionOrder(-1)]
public sealed class ParticleFieldEmitter : Component
{
    [Inject] readonly GameCamera? gameCamera;

    protected override void OnLateUpdate()
    {
        if (gameCamera.IsAlive())
            Transform.Position = gameCamera.Transform.Position;
    }
}
