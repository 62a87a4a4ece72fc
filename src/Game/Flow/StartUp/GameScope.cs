using Dova.Camera;
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Dova.Engine.Rendering;
using Dova.Inputs;
using Panto;

namespace Dova.EntryPoint;

/// <summary>
/// Everything that lives as long as the game, a file for each folder of it (<c>GameScope.Race.cs</c> stands in <c>Race</c>): a new
/// service goes there. Services that implement one interface are called in the order in which they were added. It matters in few places:
/// the application's services come early, since others ask for texts as they load; quests come late, since whatever is loaded into a
/// running game counts for them.
/// </summary>
public sealed partial class GameScope : ScopeComponent
{
    /// <summary>The preference that remembers the language for the next start.</summary>
    internal const string LocaleKey = "startup-locale";

    public UIFrame uiFrame = null!;
    public DynamicScreenStick joystick = null!;
    public LevelsConfig levels = null!;
    public PostProcessing globalPostProcessingVolume = null!;
    public CameraRig cameraRig = null!;

    protected override void Configure(ScopeBuilder builder)
    {
        AddDebugging(builder);
        AddStartUp(builder);
        AddApplication(builder);
        AddInventory(builder);
        AddSound(builder);
        AddCars(builder);
        AddSteering(builder);
        AddNitroAndTricks(builder);
        AddRace(builder);
        AddStore(builder);
        AddRewardContents(builder);
        AddOffers(builder);
        AddRewards(builder);
        AddCombatPower(builder);
        AddLevels(builder);
        AddSaving(builder);
        AddAnalytics(builder);
        AddAdverts(builder);
        AddRoadmap(builder);
        AddViews(builder);
        AddGarage(builder);
        AddLockerRoom(builder);
        AddRooms(builder);
        AddProfile(builder);
        AddStoreScreen(builder);
        AddMainMenu(builder);
        AddRemoteSections(builder);
        AddTrophyRoad(builder);
        AddChallenges(builder);
        AddQuests(builder);
        AddArtSupply(builder);
    }
}
