namespace Dova.Engine.Rendering;

/// <summary>The renderers that show a thing while it takes up at least this share of the picture's height.</summary>
public record struct DetailLevel(float ScreenHeight, Renderer?[] Renderers);

/// <summary>Replaces a thing by simpler forms of it in the distance. The levels go from near to far; below the last nothing is drawn.</summary>
public sealed class LevelOfDetail : Component
{
    public DetailLevel[] Levels = [];

    /// <summary>Height of the thing in metres; 0 measures the first level.</summary>
    public float Size;

    /// <summary>The level on show; the number of levels when none is.</summary>
    public int CurrentLevel { get; private set; } = -1;

    /// <summary>Shown whole at any distance, unless the quality leaves it out; negative lets the distance choose.</summary>
    public int ForcedLevel
    {
        get;
        set
        {
            field = value;
            foreach (var level in Levels)
                foreach (var renderer in level.Renderers)
                    renderer?.StaysWhole = value >= 0;
        }
    } = -1;

    protected internal override void OnEnable()
    {
        CurrentLevel = -1;
        RenderWorld.DetailGroups.Add(this);
    }

    protected internal override void OnDisable()
    {
        RenderWorld.DetailGroups.Remove(this);
        foreach (var level in Levels)
            foreach (var renderer in level.Renderers)
                if (renderer != null)
                    renderer.IsReplaced = false;
    }

    /// <summary>Whether the renderer serves only levels that are finer than the quality allows.</summary>
    internal bool LeavesOut(Renderer renderer) => Array.FindLastIndex(Levels, level => level.Renderers.Contains(renderer))
        is >= 0 and var coarsest && coarsest < Math.Min(Quality.MaximumDetailLevel, Levels.Length - 1);

    /// <param name="canWait">While a level's meshes are being made, a simpler one that is there may stand in.</param>
    internal void Choose(CameraComponent camera, bool canWait = false)
    {
        if (Levels.Length == 0)
            return;
        if (Size <= 0)
            foreach (var renderer in Levels[0].Renderers)
                if (renderer != null)
                    Size = Math.Max(Size, renderer.Bounds.Size.Y);
        var distance = Vector3.Distance(camera.Transform.Position, Transform.Position);
        var half = camera.IsOrthographic ? camera.OrthographicSize : MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2) * distance;
        var share = Size / 2 / Math.Max(half, 0.001f) * (camera.ShowsWhole ? Math.Max(1, Quality.Current.DetailBias) : Quality.Current.DetailBias);
        var level = Math.Min(Math.Max(Quality.MaximumDetailLevel, ForcedLevel), Levels.Length - 1);
        while (ForcedLevel < 0 && level < Levels.Length && share < Levels[level].ScreenHeight)
            level++;
        if (canWait)
            level = FirstReady(level, isLookedAt: camera.IsForShow || ForcedLevel >= 0);
        if (level == CurrentLevel)
            return;
        CurrentLevel = level;
        // A renderer may serve several levels: hide all first, then show those of the chosen one.
        foreach (var other in Levels)
            Mark(other.Renderers, true);
        if (level < Levels.Length)
            Mark(Levels[level].Renderers, false);
    }

    /// <param name="isLookedAt">Then only the next simpler form may stand in: one for the distance would look broken.</param>
    int FirstReady(int wanted, bool isLookedAt)
    {
        for (var level = wanted; level < (isLookedAt ? Math.Min(wanted + 2, Levels.Length) : Levels.Length); level++)
            if (IsReady(Levels[level]))
            {
                if (level > wanted)
                    MakeAhead(Levels[wanted]);
                return level;
            }
        if (wanted == 0 || wanted != Levels.Length - 1)
            return wanted;
        // From afar nobody misses it for a few frames.
        MakeAhead(Levels[wanted]);
        return Levels.Length;
    }

    static bool IsReady(in DetailLevel level)
    {
        foreach (var renderer in level.Renderers)
            if (renderer?.DrawnMesh is { IsReady: false })
                return false;
        return true;
    }

    static void MakeAhead(in DetailLevel level)
    {
        foreach (var renderer in level.Renderers)
            if (renderer?.DrawnMesh is { IsReady: false } mesh)
                mesh.CompleteAhead();
    }

    static void Mark(Renderer?[] renderers, bool isReplaced)
    {
        foreach (var renderer in renderers)
            if (renderer != null)
                renderer.IsReplaced = isReplaced;
    }
}
