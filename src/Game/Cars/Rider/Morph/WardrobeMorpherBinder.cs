/*
 * Keeps the morpher on the current body: the operator turns a wardrobe item into its MorphData,
 * and the binder passes each value that isn't null to WardrobeMorpher.Init.
 */
using Dova.Customization;
using Vell;

namespace Dova.CharacterMeta;

/// <summary>Tells the morpher which body it fits clothes to.</summary>
public sealed class WardrobeMorpherBinder : ComponentBinder
{
    public WardrobeMorpher wardrobeMorpher = null!;
    public BindingInfo morphData = BindingInfo.Variable<MorphData>();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<MorphData?>(morphData).OnChanged(data =>
        {
            if (data != null)
                wardrobeMorpher.Init(data);
        });
    }
}

public sealed class WardrobeItemConfigToMorphDataOperator : ToOperator<WardrobeItemConfig?, MorphData?>
{
    /// <summary>
    /// Null or an item of another kind gives null, which the binder skips.
    /// </summary>
    protected override MorphData? Convert(WardrobeItemConfig? value) => (value as CharacterBodyItemConfig)?.MorphData;
}
