using Dova.Customization;
using Dova.Engine;

namespace Dova.CharacterMeta;

/// <summary>The socket of one slot: it fits the piece to the body, and hides what lies beneath.</summary>
public sealed class WardrobeSocket : CharacterItemSocket
{
    public WardrobeItemType type;
    public SceneObject?[] coverParts = [];
    public WardrobeMorpher? morpher;

    public WardrobeItemType Type => type;

    public void UpdateMorph()
    {
        foreach (var renderer in cachedRenderers)
        {
            morpher?.PrepareMorph(renderer);
            morpher?.ApplyMorph(preferredFit);
        }
    }

    protected override void AfterSocketClear()
    {
        foreach (var part in coverParts)
            part?.SetActive(!isCovered);
    }

    protected override void BeforeBoneRebinding()
    {
        base.BeforeBoneRebinding();
        UpdateMorph();
    }
}
