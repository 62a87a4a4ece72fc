/*
 * Finds unseen objects by drawing each in a colour that encodes its identifier and reading the
 * pixels back. Setup must come first: it builds the draw list, the counters and the picture. Each
 * EditorAnalysisStep then renders from the camera's current view and adds to visibleObjects, which
 * only grows until the next Setup. GetNotSeenObjects returns the mapped objects outside that set,
 * and still works after StopAnalysis, which releases the picture and draws but keeps the results.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;

namespace Dova.Tools.SceneOptimizationTools.SceneVisibilityObjectAnalyzerTool;

/// <summary>Finds the objects that a camera never sees: each step draws all of them in flat colours and counts the pixels of each.</summary>
public sealed class SceneVisibilityObjectAnalyzerRunner : Component
{
    const string DisplayName = "AnalysisDisplay_ID";

    static readonly ShaderProperty IdColor = ShaderProperty.Of("_IDColor");

    /// <summary>The main camera when there is none.</summary>
    public CameraComponent? AnalysisCamera;

    public int renderTextureWidth = 1024;
    public int renderTextureHeight = 1024;

    readonly HashSet<SceneObject> visibleObjects = [];
    readonly List<(Renderer Renderer, Material Material)> draws = [];
    Dictionary<SceneObject, int> objectIDMapping = [];
    int[] pixelCountsArray = [];
    int pixelThreshold;
    PixelTexture? picture;

    /// <summary>The colour that stands for an identifier. Black is the background.</summary>
    public static Color ColorOf(int id) => new((id & 0xFF) / 255f, (id >> 8 & 0xFF) / 255f, (id >> 16 & 0xFF) / 255f);

    /// <param name="excludedObjs">They hide others, but aren't counted.</param>
    /// <param name="threshold">The fewest pixels of one step with which an object is seen.</param>
    public void Setup(IReadOnlyDictionary<SceneObject, int> idMapping, IReadOnlyDictionary<SceneObject, Color> validColors,
        IEnumerable<SceneObject> excludedObjs, int threshold)
    {
        // Releases the previous run while AnalysisCamera and picture still belong to it. It also
        // leaves picture null, so steps do nothing if no camera is found below.
        StopAnalysis();
        (objectIDMapping, pixelThreshold) = (new(idMapping), threshold);
        visibleObjects.Clear();
        AnalysisCamera ??= CameraComponent.Main;
        if (AnalysisCamera == null)
        {
            Log.Warning("Can't find Camera for rendering", this);
            return;
        }
        // The colours must match ColorOf for the same identifiers, because a step decodes them
        // from the pixels. An object without one is drawn black: it hides others but gains no
        // count.
        foreach (var owner in objectIDMapping.Keys)
            AddDraw(owner, validColors.GetValueOrDefault(owner, Color.Black));
        foreach (var owner in excludedObjs)
            AddDraw(owner, Color.Black);
        // Indexed by identifier, so the highest one needs a slot: 1 to 3 give length 4. The
        // appended 0 keeps Max from throwing on an empty mapping.
        pixelCountsArray = new int[objectIDMapping.Values.Append(0).Max() + 1];
        picture = new PixelTexture(renderTextureWidth, renderTextureHeight) { Filter = TextureFilter.Nearest, HasLevels = false };
        AnalysisCamera.Target = new RenderTexture(renderTextureWidth, renderTextureHeight);
        Display(picture);
    }

    public void EditorAnalysisStep()
    {
        if (picture == null || objectIDMapping.Count == 0 || WorldRenderer.Current is not { } renderer)
            return;
        renderer.RenderFlat(AnalysisCamera!, draws, picture);
        Array.Clear(pixelCountsArray);
        var pixels = picture.Pixels;
        // Four bytes a pixel, lowest byte of the identifier first: 44, 1, 0 gives 44 + 256 = 300.
        // Values beyond the highest identifier are dropped.
        for (var i = 0; i < pixels.Length; i += 4)
            if ((pixels[i] | pixels[i + 1] << 8 | pixels[i + 2] << 16) is var id && id < pixelCountsArray.Length)
                pixelCountsArray[id]++;
        // Identifier 0 is the background and never counts as seen. Counts start afresh each step,
        // so with a threshold of 10, two steps of 6 pixels don't add up.
        foreach (var (owner, id) in objectIDMapping)
            if (id >= 1 && pixelCountsArray[id] >= pixelThreshold)
                visibleObjects.Add(owner);
    }

    public List<SceneObject> GetNotSeenObjects() => [.. objectIDMapping.Keys.Where(owner => !visibleObjects.Contains(owner))];

    /// <summary>
    /// A picture exists only after Setup found a camera, which is why the null check covers both
    /// and repeated calls do nothing.
    /// </summary>
    public void StopAnalysis()
    {
        if (picture == null)
            return;
        AnalysisCamera!.Target?.Dispose();
        AnalysisCamera.Target = null;
        picture.Dispose();
        picture = null;
        draws.Clear();
    }

    protected override void OnDestroy() => StopAnalysis();

    static void Display(Texture shown)
    {
        var display = Scenes.FindComponents<Canvas>().Find(canvas => canvas.Owner.Name == DisplayName)?.Owner
            ?? Elements.Root(DisplayName)[Elements.Group("RawImageDisplay_ID").With<RawImage>()];
        display.GetComponentInChildren<RawImage>()!.Texture = shown;
    }

    void AddDraw(SceneObject owner, Color color)
    {
        // An object without a renderer is left out of the draws, so it adds no pixels.
        if (owner.GetComponent<Renderer>() is { } renderer)
            draws.Add((renderer, new Material("flat").Set(IdColor, color.ToVector())));
    }
}
