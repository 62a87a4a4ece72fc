namespace Dova.Engine.Rendering;

public enum CameraClear
{
    /// <summary>Begins with the sky.</summary>
    Sky,

    /// <summary>Begins with <see cref="CameraComponent.Background"/>; see-through where that is.</summary>
    Color,

    /// <summary>Keeps the picture of the cameras before it and draws in front of it.</summary>
    Depth,
}

/// <summary>
/// Takes the picture of the world, for the window or for a texture. Screen points are in pixels from the lower left corner; their z
/// is the distance ahead of the camera in metres.
/// </summary>
public sealed class CameraComponent : Component
{
    /// <summary>Between the top and the bottom of the picture, in degrees.</summary>
    public float FieldOfView = 60;
    public float NearClip = 0.3f;
    public float FarClip = 4000;
    public bool IsOrthographic;

    /// <summary>Half the height of the picture in metres, without perspective.</summary>
    public float OrthographicSize = 5;

    public LayerMask CullingMask = LayerMask.All;

    /// <summary>Lower ones are drawn first.</summary>
    public float Depth;

    public CameraClear Clear = CameraClear.Sky;
    public Color Background = Color.Clear;

    /// <summary>Null for the window.</summary>
    public RenderTexture? Target;

    public bool UsesEffects = true;

    /// <summary>What it films is there to be looked at: nothing of it is coarser than at the highest quality. Single pictures are always so.</summary>
    public bool IsForShow;

    /// <summary>Light of its own in place of the scene's. Both may be switched off, so that no other camera sees by them.</summary>
    public SunLight? OwnSun;
    public SceneEnvironment? OwnEnvironment;

    /// <summary>How far each layer is drawn; 0 for no limit of its own.</summary>
    public float[] LayerCullDistances = new float[32];

    /// <summary>Measures the distances of layers as a sphere around the camera, not along its view.</summary>
    public bool HasSphericalLayerCulling = true;

    /// <summary>The first one that draws into the window.</summary>
    public static CameraComponent? Main => RenderWorld.Cameras.Find(camera => camera.Target == null);

    /// <summary>The size of its picture in pixels.</summary>
    public Vector2 PixelSize => Target is { } target ? new Vector2(target.Width, target.Height) : WorldRenderer.ScreenSize;

    public float Aspect => PixelSize.X / PixelSize.Y;

    public Matrix4x4 View
    {
        get
        {
            var turn = Quaternion.Conjugate(Transform.Rotation);
            var view = Matrix4x4.CreateFromQuaternion(turn);
            view.Translation = Vector3.Transform(-Transform.Position, turn);
            return view;
        }
    }

    /// <summary>Depth runs from -1 to 1.</summary>
    public Matrix4x4 Projection => ProjectionUpTo(FarClip);

    public Matrix4x4 ViewProjection => View * Projection;

    internal bool ShowsWhole => IsForShow || Target != null;

    /// <summary>From 0..1 to -1..1.</summary>
    internal static Matrix4x4 FullDepth { get; } = new(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 2, 0, 0, 0, -1, 1);

    /// <summary>The projection that it would have with another far end.</summary>
    public Matrix4x4 ProjectionUpTo(float far) => (IsOrthographic
        ? Matrix4x4.CreateOrthographicLeftHanded(OrthographicSize * 2 * Aspect, OrthographicSize * 2, NearClip, far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(float.DegreesToRadians(Math.Clamp(FieldOfView, 1, 170)), Aspect, NearClip, far))
        * FullDepth;

    /// <summary>Takes one picture now, whether it is switched on or not.</summary>
    public void Render() => WorldRenderer.Current?.Render(this);

    /// <summary>Takes over all settings and the place of another camera, except where it draws to.</summary>
    public void CopyFrom(CameraComponent other)
    {
        FieldOfView = other.FieldOfView;
        NearClip = other.NearClip;
        FarClip = other.FarClip;
        IsOrthographic = other.IsOrthographic;
        OrthographicSize = other.OrthographicSize;
        CullingMask = other.CullingMask;
        Depth = other.Depth;
        Clear = other.Clear;
        Background = other.Background;
        UsesEffects = other.UsesEffects;
        IsForShow = other.IsForShow;
        LayerCullDistances = [.. other.LayerCullDistances];
        HasSphericalLayerCulling = other.HasSphericalLayerCulling;
        Transform.SetPose(other.Transform.Position, other.Transform.Rotation);
    }

    /// <summary>Where a point of the world lies in the picture, 0 to 1 each way; z is its distance ahead.</summary>
    public Vector3 WorldToViewportPoint(Vector3 world)
    {
        var clip = Vector4.Transform(new Vector4(world, 1), ViewProjection);
        var ahead = Vector3.Dot(world - Transform.Position, Transform.Forward);
        var w = MathF.Abs(clip.W) > 1e-6f ? clip.W : 1e-6f;
        return new Vector3(clip.X / w * 0.5f + 0.5f, clip.Y / w * 0.5f + 0.5f, ahead);
    }

    public Vector3 WorldToScreenPoint(Vector3 world) => WorldToViewportPoint(world) * new Vector3(PixelSize, 1);

    /// <summary>The point of the world that lies at a place of the picture, z metres ahead.</summary>
    public Vector3 ViewportToWorldPoint(Vector3 point)
    {
        var half = IsOrthographic ? OrthographicSize : MathF.Tan(float.DegreesToRadians(FieldOfView) / 2) * point.Z;
        var local = new Vector3((point.X * 2 - 1) * half * Aspect, (point.Y * 2 - 1) * half, point.Z);
        return Transform.Position + Vector3.Transform(local, Transform.Rotation);
    }

    public Vector3 ScreenToWorldPoint(Vector3 point) => ViewportToWorldPoint(point / new Vector3(PixelSize, 1));

    /// <summary>The line of sight through a screen point.</summary>
    public (Vector3 Origin, Vector3 Direction) ScreenPointToRay(Vector2 point)
    {
        var near = ScreenToWorldPoint(new Vector3(point, NearClip));
        return (near, IsOrthographic ? Transform.Forward : Vector3.Normalize(near - Transform.Position));
    }

    protected internal override void OnEnable()
    {
        var at = RenderWorld.Cameras.Count;
        while (at > 0 && RenderWorld.Cameras[at - 1].Depth > Depth)
            at--;
        RenderWorld.Cameras.Insert(at, this);
    }

    protected internal override void OnDisable() => RenderWorld.Cameras.Remove(this);
}
