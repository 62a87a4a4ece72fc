using Dova.Animation.PixelAnimationTool;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;

namespace Dova.World;

/// <summary>The lamps below a <see cref="StartGate"/>'s banner: words between two pictures.</summary>
public sealed class GateLights : Component
{
    static readonly ShaderProperty BaseMap = "_BaseMap";
    static readonly Mesh Boards = CreateBoards();

    public PixelReel Reel { get; private set; } = PixelReel.Wait;

    public static void Add(SceneObject root, Frame gate, PixelReel reel)
    {
        var owner = new SceneObject("Gate lights", root) { IsStatic = true };
        owner.Transform.SetPose(gate.Position, Quaternion.CreateFromRotationMatrix(gate.Matrix));
        owner.AddComponent<MeshRenderer>(r => (r.Mesh, r.Materials, r.Shadows) = (Boards, [new(SceneryKind.Pixels.Shader)], ShadowCasting.Off));
        owner.AddComponent<GateLights>().Show(reel);
        // The green is read now, not in the first frame of the race.
        _ = PixelReel.Go.Texture;
    }

    public void Show(PixelReel reel) => GetComponent<MeshRenderer>()!.Materials[0]!.Set(BaseMap, (Reel = reel).Texture);

    static Mesh CreateBoards()
    {
        const float gap = 0.2f;
        var (width, height) = (StartGate.Lights.X, StartGate.Lights.Y);
        var boards = new Model().Board(StartGate.LightsPlace, new(width - 2 * (height + gap), height), sheet: 0);
        foreach (var side in (float[])[-1, 1])
            boards.Board(StartGate.LightsPlace + Vector3.UnitX * (side * (width - height) / 2), new(height), sheet: 1);
        return boards.ToMesh();
    }
}
