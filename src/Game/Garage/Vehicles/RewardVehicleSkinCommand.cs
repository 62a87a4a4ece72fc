/*
 * Marks the skin as owned and new, mounts it on the vehicle, then shows the reward screen and
 * returns that screen's task. Without a skin it completes at once and changes nothing; with one,
 * Vehicle must have been set.
 */
using Dova.Commands;
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.UI.Rewards;

namespace Dova.Vehicles;

/// <summary>Gives the player a skin, puts it on its vehicle and shows it to him.</summary>
public sealed class RewardVehicleSkinCommand : IAsyncCommand
{
    [Inject] readonly CommandsFactory commands = null!;

    public VehicleSkinData? Skin { get; set; }

    public VehicleData Vehicle { get; set; } = null!;

    public Task ExecuteAsync()
    {
        if (Skin == null)
            return Task.CompletedTask;
        Skin.IsOwned.Value = true;
        Skin.IsNew.Value = true;
        Vehicle.Skin.Value = Skin;
        var show = commands.Create<ShowRewardScreenCommand>();
        (show.Content, show.ShowContinueButton, show.ShowClaimButton) = (new VehicleSkinContent(Skin.Config), true, false);
        return show.ExecuteAsync();
    }
}
