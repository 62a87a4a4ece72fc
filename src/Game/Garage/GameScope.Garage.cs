using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Garage;
using Dova.PlayerProfile;
using Dova.Subscenes;
using Dova.UI;

namespace Dova.EntryPoint;

public sealed partial class GameScope
{
    [FromContent("configs/garage/GarageSceneConfig")] public SceneConfig garageSceneConfig = null!;
    [FromContent("configs/garage/AvatarCollectionConfig")] public AvatarsConfig avatarCollectionConfig = null!;
    [FromContent("configs/garage/PlayerProfileConfig")] public PlayerProfileConfig playerProfileConfig = null!;
    [FromContent("configs/garage/LockerRoomSceneConfig")] public SceneConfig lockerRoomSceneConfig = null!;

    void AddGarage(ScopeBuilder builder)
    {
        builder.Add<GarageScreenViewModel>().AsInterfaces().AsSelf();
        builder.Add<VehiclesTabViewModelFactory>();
        builder.Add<GarageScreenAlertsDispatcher>().AsInterfaces().AsSelf();
        builder.Add<GarageViewModel>().AsInterfaces().AsSelf();
    }

    void AddLockerRoom(ScopeBuilder builder)
    {
        builder.Add<WardrobeService>();
        builder.Add<LockerRoomScreenViewModel>().AsInterfaces().AsSelf();
        builder.Add<LockerRoomViewModel>().AsInterfaces().AsSelf();
        builder.Add<LockerRoomScreenAlertsDispatcher>().AsInterfaces().AsSelf();
        builder.Add<WardrobeAffordableManager>().AsInterfaces().AsSelf();
    }

    void AddRooms(ScopeBuilder builder)
    {
        builder.AddEntryPoint<AdditiveScenesActivityManager>().AsSelf();
        builder.Add<GarageSceneController>().AsInterfaces().AsSelf().With(garageSceneConfig);
        builder.Add<LockerRoomSceneController>().AsInterfaces().AsSelf().With(lockerRoomSceneConfig);
    }

    void AddProfile(ScopeBuilder builder)
    {
        builder.Add<AvatarCustomizationDataManager>().AsInterfaces().AsSelf().With(avatarCollectionConfig);
        builder.Add<PlayerProfilePanelViewModel>().AsInterfaces().AsSelf();
        builder.Add<PlayerProfilePanelController>().AsInterfaces().AsSelf();
        builder.Add<PlayerProfileViewModel>().AsInterfaces().AsSelf();
        builder.Add<PlayerProfileDataManager>().AsInterfaces().AsSelf().With(playerProfileConfig);
        builder.Add<ProfileScreenAlertsDispatcher>().AsInterfaces().AsSelf();
    }
}
