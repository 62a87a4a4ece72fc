/*
 * Makes a vehicle skin a reward: the content names the skin and can check that the catalogue has
 * it, and the processor marks it as owned and new.
 */
using Dova.Vehicles;

namespace Dova.GameContent;

public sealed class VehicleSkinContent : IUnlockContent, ICheckedContent
{
    public VehicleSkinConfig Skin = null!;

    public VehicleSkinContent() { }

    public VehicleSkinContent(VehicleSkinConfig skin) => Skin = skin;

    public void Check(IContentCheck check) =>
        check.Require(check.Resolve<VehiclesSkinsDataManager>().Skins.ContainsKey(Skin.Id), $"The skin '{Skin.Id}' isn't in the catalogue.");

    public override string ToString() => $"Skin : {Skin.Id}";
}

public sealed class VehicleSkinItemContentProcessor(VehiclesSkinsDataManager skins) : GameContentProcessor<VehicleSkinContent>
{
    protected override void Process(VehicleSkinContent content, IGameContentHandler context, string? source)
    {
        // A skin that isn't in the catalogue is passed over silently here; Check is the place that
        // reports it.
        if (skins.Skins.TryGetValue(content.Skin.Id, out var skin))
            (skin.IsOwned.Value, skin.IsNew.Value) = (true, true);
    }
}
