using Dova.Ads;
using Dova.Challenge;
using Dova.CharacterMeta;
using Dova.ChestOffer;
using Dova.Core.Cars;
using Dova.Core.Difficulty;
using Dova.Core.Levels;
using Dova.Customization;
using Dova.FreeGemsOffer;
using Dova.Inventory;
using Dova.NoAdsOffer;
using Dova.Offers;
using Dova.PlayerProfile;
using Dova.Quests;
using Dova.RaceReward;
using Dova.Settings;
using Dova.Store;
using Dova.Tickets;
using Dova.TrophyRoad;
using Dova.Tutorial;
using Dova.Vehicles;
using Dova.VipOffer;
using Stowa;

namespace Dova.Persistence;

/// <summary>
/// Everything that outlives a run. The names and their order are those in the file. A field that was never saved holds its
/// default: 0, false, the earliest date, or null for texts and collections.
/// </summary>
public struct SaveData : ISaveData
{
    public LevelsSaveData Levels;
    public VehiclesSaveData Vehicles;
    public VehiclesSkinsSaveData VehiclesSkins;
    public InventorySaveData Inventory;
    public SettingsSaveData Settings;
    public WardrobeSaveData Customization;
    public NoAdsOffersSaveData NoAdsOffer;
    public VipOffersSaveData VipOffer;
    public OffersSaveData Offers;
    public BundleOfferSaveData WelcomePackOffer;
    public FreeGemsOfferSaveData FreeGemsOffer;
    public BundleOfferSaveData StrangeOffer;
    public BundleOfferSaveData FutureOffer;
    public ChestOfferSaveData ChestOffer;
    public TutorialSaveData Tutorial;
    public TrophyRoadSaveData TrophyRoad;
    public NitroSaveData Nitro;
    public TricksSaveData Tricks;
    public ChallengesSaveData Challenge;
    public AdsSaveData Ads;
    public TicketIssuingSaveData TicketIssuing;
    public PlayerProfileSaveData PlayerProfile;
    public CharacterSaveData Character;
    public DifficultySaveData Difficulty;
    public RaceRewardSaveData RaceReward;
    public int ContentMilestoneBaseline;
    public QuestsSaveData Quests;
    public StoreSaveData Store;
}
