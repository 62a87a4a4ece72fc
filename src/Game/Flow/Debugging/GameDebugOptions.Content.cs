/*
 * Hands out or takes back wardrobe items, vehicle skins, upgrades, challenges and offers at the
 * press of a panel button. The methods write straight into the injected data managers or call a
 * reset of theirs, and check no price or level on the way. They do not call one another, but the
 * state links them: skins are unlocked just for vehicles that are unlocked at that moment.
 */
using System.ComponentModel;
using Dova.Challenge;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.FreeGemsOffer;
using Dova.Tickets;
using Dova.Vehicles;
using Dova.VipOffer;

namespace Dova.Debugging;

// Gives and takes back what the player earns or buys.
public sealed partial class GameDebugOptions
{
    const string Content = "Content";

    [Inject] readonly VehiclesDataManager vehicles = null!;
    [Inject] readonly VehiclesSkinsDataManager vehiclesSkins = null!;
    [Inject] readonly WardrobeCustomizationDataManager wardrobe = null!;
    [Inject] readonly ChallengesDataManager challengesDataManager = null!;
    [Inject] readonly TicketIssuingDataManager ticketIssuingDataManager = null!;
    [Inject] readonly VipOfferDataManager vipOffer = null!;
    [Inject] readonly FreeGemsOfferPresentationModel freeGemsOffer = null!;

    [Category(Content)]
    public void UnlockWardrobe()
    {
        // Items already owned are passed over, so their new mark stays as it is.
        foreach (var item in wardrobe.Items.Values.Where(item => !item.IsOwned.Value))
            (item.IsOwned.Value, item.IsNew.Value) = (true, true);
    }

    [Category(Content)]
    public void ResetWardrobe()
    {
        foreach (var item in wardrobe.Items.Values)
            (item.IsOwned.Value, item.IsNew.Value) = (item.Config.IsOwnedByDefault, false);
    }

    [Category(Content)]
    public void UnlockVehiclesSkins()
    {
        // The right side is read in full before anything is assigned, so IsNew is worked out from
        // the ownership before the unlock. A skin not yet owned becomes owned and new; one already
        // owned loses its new mark.
        foreach (var vehicle in vehicles.Data.Values.Where(vehicle => vehicle.IsUnlocked.Value))
            foreach (var skin in vehiclesSkins.SkinsOf(vehicle.Config))
                (skin.IsNew.Value, skin.IsOwned.Value) = (!skin.IsOwned.Value, true);
    }

    [Category(Content)]
    public void ResetVehiclesSkins()
    {
        foreach (var skin in vehiclesSkins.Skins.Values)
            (skin.IsOwned.Value, skin.IsNew.Value) = (skin.Config.IsOwnedByDefault, false);
        // Ownership is back to the defaults by now, so a vehicle may still wear a skin just taken
        // away. Each goes back to its first skin owned by default.
        foreach (var vehicle in vehicles.Data.Values)
            vehicle.Skin.Value = vehiclesSkins.SkinsOf(vehicle.Config).FirstOrDefault(skin => skin.Config.IsOwnedByDefault)!;
    }

    [Category(Content)]
    public void ResetVehiclesUpgrades()
    {
        foreach (var parameter in vehicles.Data.Values.SelectMany(vehicle => vehicle.Data.Values))
            parameter.SetUpgradeStep(0);
    }

    [Category(Content)]
    public void UnlockChallenges()
    {
        challengesDataManager.IsUnlocked.Value = true;
        ticketIssuingDataManager.IsActive.Value = true;
        challengesDataManager.IsNew.Value = true;
        ticketIssuingDataManager.LastIssueTime = Time.LocalNow;
    }

    [Category(Content)]
    public void CancelVipOffer() => vipOffer.CancelOffer();

    [Category(Content)]
    public void ResetFreeGemsOfferCooldown() => freeGemsOffer.Reset();
}
