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

    Dictionary<PixelReel, MeshRenderer> boards = [];

    public PixelReel Reel { get; private set; } = PixelReel.Wait;

    /// <param name="reels">All that it will ever show, the first one now: each has boards of its own, so that a change needs no new picture.</param>
    public static void Add(SceneObject root, Frame gate, params PixelReel[] reels)
    {
        var owner = new SceneObject("Gate lights", root) { IsStatic = true };
        owner.Transform.SetPose(gate.Position, Quaternion.CreateFromRotationMatrix(gate.Matrix));
        var lights = owner.AddComponent<GateLights>();
        lights.boards = reels.ToDictionary(reel => reel, reel => owner.AddComponent<MeshRenderer>(r =>
        {
            var lamps = new Material(SceneryKind.Pixels.Shader);
            lamps.Set(BaseMap, reel.Texture);
            (r.Mesh, r.Materials, r.Shadows) = (Boards, [lamps], ShadowCasting.Off);
        }));
        lights.Show(reels[0]);
    }

    public void Show(PixelReel reel)
    {
        Reel = reel;
        foreach (var (shown, board) in boards)
            board.Enabled = shown == reel;
    }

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
