/*
 * Swaps one material slot of a renderer by quality level. Enabling subscribes to level changes and
 * applies the current level at once, since the event only tells of later ones; disabling
 * unsubscribes and leaves the last material in place.
 */
using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Helpers;

/// <summary>Gives a headlamp's glare its cheap or its costly material, as the quality asks.</summary>
public sealed class HeadlightFlareTierController : Component
{
    const string Label = nameof(HeadlightFlareTierController);

    public Renderer? targetRenderer;
    public int materialIndex;
    public bool useSharedMaterial = true;
    public Material? lowMaterial, midHighMaterial;
    public List<int> useMidHighOnLevels = [2, 3, 4, 5];

    /// <summary>
    /// The handler ignores the previous level, so the current one can stand in for both.
    /// </summary>
    public void ApplyForCurrentQuality() => OnLevelChanged(Quality.Level, Quality.Level);

    protected override void OnEnable()
    {
        Quality.LevelChanged += OnLevelChanged;
        ApplyForCurrentQuality();
    }

    protected override void OnDisable() => Quality.LevelChanged -= OnLevelChanged;

    void OnLevelChanged(int previous, int level)
    {
        if (targetRenderer == null)
            return;

        var isMidHigh = useMidHighOnLevels.Contains(level);
        // Only the material wanted now is checked: a missing one warns at its own levels, and the
        // slot keeps what it had.
        if ((isMidHigh ? midHighMaterial : lowMaterial) is not { } wanted)
        {
            Log.Warning($"[{Label}] Missing {(isMidHigh ? "Mid/High" : "Low")} material.", this);
            return;
        }
        var materials = useSharedMaterial ? targetRenderer.Materials : targetRenderer.OwnMaterials();
        if (materialIndex < 0 || materialIndex >= materials.Length)
            Log.Warning($"[{Label}] materialIndex {materialIndex} is out of range (0..{materials.Length - 1}).", this);
        else
            materials[materialIndex] = wanted;
    }
}
