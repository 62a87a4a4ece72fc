namespace Dova.Engine.Rendering;

public enum AmbientMode
{
    /// <summary>The light that the sky gives, times <see cref="SceneEnvironment.AmbientIntensity"/>.</summary>
    Sky,

    /// <summary>Three colours: from above, from the side and from below.</summary>
    Gradient,

    /// <summary>The same from everywhere.</summary>
    Flat,
}

/// <summary>Sky, haze and ambient light of a scene. All of it may change while the scene runs.</summary>
public sealed class SceneEnvironment : Component
{
    internal static readonly SkyLook DefaultSky = new();

    public SkyLook Sky = DefaultSky;

    public AmbientMode AmbientMode = AmbientMode.Sky;
    public float AmbientIntensity = 1;

    /// <summary>As light, not as screen colours.</summary>
    public Color AmbientColor = new(0.33f, 0.38f, 0.56f);
    public Color AmbientSkyColor = new(0.36f, 0.52f, 0.85f);
    public Color AmbientEquatorColor = new(0.33f, 0.38f, 0.56f);
    public Color AmbientGroundColor = new(0.30f, 0.24f, 0.26f);

    /// <summary>Share of the view that haze takes per metre.</summary>
    public float HazeDensity = 0.00105f;

    /// <summary>Haze grows thinner with height, by this share per metre.</summary>
    public float HazeFalloff = 0.010f;

    /// <summary>Haze begins here.</summary>
    public float HazeDistance = 30;

    /// <summary>The surroundings of the active scene; else the one that was switched on last.</summary>
    public static SceneEnvironment? Current
    {
        get
        {
            var all = RenderWorld.Environments;
            for (var i = all.Count - 1; i >= 0; i--)
                if (all[i].Owner.Scene == Scenes.Active)
                    return all[i];
            return all.Count > 0 ? all[^1] : null;
        }
    }

    internal (Vector3 Above, Vector3 Side, Vector3 Below) Ambient => AmbientMode switch
    {
        AmbientMode.Flat => (Light(AmbientColor), Light(AmbientColor), Light(AmbientColor)),
        AmbientMode.Gradient => (Light(AmbientSkyColor), Light(AmbientEquatorColor), Light(AmbientGroundColor)),
        _ => OfSky(Sky, AmbientIntensity),
    };

    internal static (Vector3 Above, Vector3 Side, Vector3 Below) OfSky(SkyLook sky, float intensity)
    {
        var (above, below) = (Light(sky.AmbientAbove) * intensity, Light(sky.AmbientBelow) * intensity);
        return (above, (above + below) / 2, below);
    }

    protected internal override void OnEnable() => RenderWorld.Environments.Add(this);

    protected internal override void OnDisable() => RenderWorld.Environments.Remove(this);

    static Vector3 Light(Color color) => new(color.R, color.G, color.B);
}
