using System.Runtime.InteropServices;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;

namespace Dova.World;

/// <summary>Shows the baked scenery of a level below its object, as finely as the quality asks. Only that form is kept in memory.</summary>
sealed class SceneryCells : Component
{
    /// <summary>Half the usual angle of view: reaches are measured with it.</summary>
    const float HalfView = MathF.PI / 6;

    const int LastStyleBit = 16;

    readonly List<MeshRenderer> shown = [];
    readonly Dictionary<(SceneryKind, int Style), Material> ofStyles = [];
    float coarseness = -1;

    /// <summary>Other threads read a form while this one does the rest of the level, or still shows the last one.</summary>
    Task<SceneryCell[]?>? making;

    /// <summary>Over when the scenery of the loaded level can be seen. Frames pass meanwhile where anybody watches the load screen.</summary>
    public static ValueTask Shown() =>
        Wait.Until(() => Screen.Visibility == ScreenVisibility.None || Scenes.FindComponent<SceneryCells>() is not { making: not null });

    public LevelArtRecipe Art { get; set; } = null!;

    public Dictionary<SceneryKind, Material> Materials { get; set; } = [];

    /// <summary>To be called as soon as the level is known.</summary>
    public void Begin()
    {
        var settings = Quality.Current;
        coarseness = settings.Coarseness;
        // Without a file the level is modelled anew, which takes objects and so the main thread.
        making = Task.Run(() => BakedArt.Has(Art.FormFor(settings)) || BakedArt.Has(Art) ? Load(settings) : null);
    }

    protected override void OnCreate() => Quality.LevelChanged += OnQualityChanged;

    /// <summary>By then the riders have taken their places, and it has most likely been made.</summary>
    protected override void OnUpdate()
    {
        if (making is { IsCompleted: false } && Screen.Visibility != ScreenVisibility.None)
            return;
        ShowMade();
        Enabled = false;
    }

    protected override void OnDestroy()
    {
        Quality.LevelChanged -= OnQualityChanged;
        Clear();
    }

    /// <summary>The road's shader knows many styles, of which a place has one. A driver may keep megabytes for each shader.</summary>
    Material OfStyle(SceneryKind kind, int style)
    {
        const int Small = -1;

        if (style is RoadStyle.Kerb or RoadStyle.Chequer or RoadStyle.Loop or RoadStyle.LoopKerb or RoadStyle.Ramp or RoadStyle.Rail
            or RoadStyle.Line)
            style = Small;
        ref var material = ref CollectionsMarshal.GetValueRefOrAddDefault(ofStyles, (kind, style), out _);
        if (material != null)
            return material;
        material = new Material(Materials[kind]);
        material.SetKeyword(style == Small ? "SMALL_STYLES" : "ONE_STYLE", true);
        for (var bit = 1; bit <= LastStyleBit; bit *= 2)
            material.SetKeyword($"STYLE_{bit}", style != Small && (style & bit) != 0);
        return material;
    }

    void OnQualityChanged(int previous, int level)
    {
        if (Quality.Current.Coarseness == coarseness)
            return;
        Begin();
        Enabled = true;
    }

    SceneryCell[] Load(PipelineSettings settings) =>
        Array.ConvertAll(BakedArt.Load(Art.FormFor(settings)).Cells, cell => cell.Parted());

    void ShowMade()
    {
        if (making is not { } made)
            return;
        making = null;
        Clear();
        Array.ForEach(made.GetAwaiter().GetResult() ?? Load(Quality.Current), Add);
    }

    void Add(SceneryCell cell)
    {
        var square = new SceneObject(cell.Kind.Name, Owner) { IsStatic = cell.Kind != SceneryKind.Roaming };
        square.Transform.Position = cell.Centre;
        Material[] materials = cell.Kind.IsMarked ? Array.ConvertAll(cell.Styles!, style => OfStyle(cell.Kind, style)) : [Materials[cell.Kind]];
        var renderer = square.AddComponent<MeshRenderer>(r => (r.Mesh, r.Materials) = (cell.Mesh, materials));
        shown.Add(renderer);
        cell.Mesh.IsOnlyDrawn = true;
        if (!cell.Kind.CastsShadows)
            renderer.Shadows = ShadowCasting.Off;
        // A coarse mesh knows its own reach.
        if (cell.Kind.Reach <= 0 || coarseness > 0)
            return;
        var smallest = cell.Kind.CellSize / 2 / (MathF.Tan(HalfView) * cell.Kind.Reach);
        square.AddComponent<LevelOfDetail>(detail =>
            (detail.Size, detail.Levels) = (cell.Kind.CellSize, [new DetailLevel(smallest, [renderer])]));
    }

    void Clear()
    {
        foreach (var renderer in shown)
        {
            renderer.Mesh!.Dispose();
            renderer.Owner.Destroy();
        }
        shown.Clear();
    }
}
