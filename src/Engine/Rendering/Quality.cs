namespace Dova.Engine.Rendering;

/// <summary>What a quality level spends on the picture. The numbers of each level stand in the content folder.</summary>
public sealed class PipelineSettings : Asset
{
    /// <summary>Pixels of the world each way, as a share of the window's. The interface always has them all.</summary>
    public float RenderScale = 1;

    /// <summary>How far from the camera shadows are computed, in metres; 0 for none.</summary>
    public float ShadowDistance = 150;

    /// <summary>Shadow maps, 1 to 3, the first for what is nearest.</summary>
    public int ShadowCascades = 2;

    /// <summary>Share of the last shadow map over which shadows fade into baked ones.</summary>
    public float ShadowBorder = 0.15f;

    public int ShadowResolution = 2048;

    /// <summary>Pixels along each side of the cube that the sky is painted on.</summary>
    public int SkyResolution = 1024;

    /// <summary>Textures that are wider than this are drawn with half their pixels each way.</summary>
    public int WidestWholeTexture = int.MaxValue;

    /// <summary>Samples a pixel for smooth edges: 1, 2 or 4.</summary>
    public int Samples = 4;

    /// <summary>Above 1, things keep their detail for longer.</summary>
    public float DetailBias = 1;

    /// <summary>Meshes lose what is smaller than this share of their distance; 0 leaves them whole.</summary>
    public float Coarseness;

    /// <summary>Share of the particles that come out of a <see cref="ParticleSystem.IsThick">thick</see> system.</summary>
    public float ThickShare = 1;

    /// <summary>
    /// Without, surfaces are painted in the screen's colours at once, if possible straight into the window: no bloom, sun shafts, blur or
    /// colour split.
    /// </summary>
    public bool HasEffects = true;
}

/// <summary>The level of graphics: 0 low, 1 medium, 2 high.</summary>
public static class Quality
{
    const int DefaultLevel = 2;
    internal const int MostSkinWeights = 4;

    static readonly HashSet<object> FullScaleHolders = [];
    static PipelineSettings[] levels = [];
    static int level = DefaultLevel;

    static Quality() => App.Resetting += () =>
    {
        levels = [];
        level = DefaultLevel;
        MaximumDetailLevel = 0;
        SkinWeights = MostSkinWeights;
        LevelChanged = null;
        FullScaleHolders.Clear();
    };

    /// <summary>The level before and the level now.</summary>
    public static event Action<int, int>? LevelChanged;

    public static int LevelCount => 3;

    public static int Level
    {
        get => level;
        set
        {
            value = Math.Clamp(value, 0, LevelCount - 1);
            if (value == level)
                return;
            var previous = level;
            level = value;
            ShaderGlobals.SetKeyword(ShaderFiles.FinishedColours, !Current.HasEffects);
            LevelChanged?.Invoke(previous, value);
        }
    }

    /// <summary>The settings of the current level. Changes to them take effect with the next frame.</summary>
    public static PipelineSettings Current => Of(level);

    /// <summary>The finest form that things may show: 0 for all, 1 leaves out the first, and so on.</summary>
    public static int MaximumDetailLevel { get; set; }

    /// <summary>Bones that may move a vertex: 1, 2 or all 4.</summary>
    public static int SkinWeights { get; set; } = MostSkinWeights;

    /// <summary>The share of the window's pixels that the world is drawn with now.</summary>
    public static float RenderScale => FullScaleHolders.Count > 0 ? 1 : Current.RenderScale;

    /// <summary>While anybody holds it, the world has all the window's pixels.</summary>
    public static void HoldFullScale(object holder, bool holds) => _ = holds ? FullScaleHolders.Add(holder) : FullScaleHolders.Remove(holder);

    public static PipelineSettings Of(int level)
    {
        if (levels.Length == 0)
            levels = [.. Enumerable.Range(0, LevelCount).Select(i => Assets.Require<PipelineSettings>($"quality/level-{i}"))];
        return levels[level];
    }
}
