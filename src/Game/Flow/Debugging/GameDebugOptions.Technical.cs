/*
 * Lets the panel change the language, camera, culling, adverts, clock and vibration, and mark and
 * bring back a save. Most properties hold nothing themselves: they read and write the live
 * service, so the panel shows its present state. The three dropdowns are the exception, as they
 * stay null until CreateTechnicalLists fills them during loading. Save and Load share the marked
 * save and both wait for the disk first, because saves are also written in the background.
 */
using System.ComponentModel;
using Brimlo;
using Brimlo.Internal;
using Dova.Ads;
using Dova.Analytics;
using Dova.AppUtils;
using Dova.Camera;
using Dova.Culling;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Localization;
using Dova.Persistence;
using Dova.WelcomePackOffer;
using Newtonsoft.Json;
using Stowa;

namespace Dova.Debugging;

// The machinery: clock, camera, adverts, saves, vibration.
public sealed partial class GameDebugOptions
{
    const string Technical = "Technical", Vibration = "Vibration";

    /// <summary>With shorter steps a frame would never come to its end.</summary>
    const float ShortestStep = 0.001f;

    [Inject] readonly AnalyticsService analytics = null!;
    [Inject] readonly PersistenceManager persistence = null!;
    [Inject] readonly ISaveSource saveSource = null!;
    [Inject] readonly IAdsService adsService = null!;
    [Inject] readonly AdsDataManager adsDataManager = null!;
    [Inject] readonly GameCamera camera = null!;
    [Inject] readonly CameraCullingSystem culling = null!;

    /// <summary>
    /// The save as it stood at the last press of Save, null until the first press. It is held in
    /// memory, so it does not outlive the run.
    /// </summary>
    SaveObject? marked;

    [Category(Technical)]
    public DropdownOptionData? Localization { get; private set; }

    [Category(Technical)]
    public DropdownOptionData? CameraUpdateMethods { get; private set; }

    [Category(Technical)]
    public DropdownOptionData? AdsBannerModes { get; private set; }

    [Category(Technical)]
    public bool NoAds { get => adsService.IsNoAdsMode; set => adsService.IsNoAdsMode = value; }

    [Category(Technical)]
    public bool EnableCullingLayers { get => culling.EnableCullingLayers.Value; set => culling.EnableCullingLayers.Value = value; }

    [Category(Technical)]
    public bool EnableFarClippingPlane { get => culling.EnableFarClippingPlane.Value; set => culling.EnableFarClippingPlane.Value = value; }

    [Category(Technical)]
    public bool AdBanner { get => adsService.IsBannerActive.Value; set => adsService.SetBannerActive(value); }

    /// <summary>0 stops the physics; the time until it goes on is not made up.</summary>
    [Category(Technical), NumberRange(0, int.MaxValue, 0.01)]
    public float FixedDeltaTime
    {
        get => Time.FixedDeltaTime;
        set
        {
            // Zero and negative values both give 0, which is let through as the way to stop.
            // Anything above is raised to the shortest step: 0.0005 becomes 0.001, while 0.02
            // stays 0.02.
            Time.FixedDeltaTime = value > 0 ? Math.Max(ShortestStep, value) : 0;
            Time.RestartSteps();
        }
    }

    [Category(Technical), NumberRange(0, int.MaxValue, 0.01)]
    public float MaximumDeltaTime { get => Time.MaximumDeltaTime; set => Time.MaximumDeltaTime = value; }

    [Category(Technical)]
    public int TargetFrameRate { get => App.TargetFrameRate; set => App.TargetFrameRate = value; }

    [Category(Vibration)]
    public string IsVersionSupported => Haptics.IsSupported.ToString();

    [Category(Vibration)]
    public string HapticsEnabled => Haptics.IsEnabled.ToString();

    /// <summary>A gamepad that has motors at all can vary their strength, and keep them running.</summary>
    [Category(Vibration)]
    public string MeetsAdvancedRequirements => IsVersionSupported;

    [Category(Vibration)]
    public string CanLoop => IsVersionSupported;

    [Category(Technical)]
    public void ClearSaves()
    {
        Preferences.DeleteAll();
        persistence.DeleteAllSaves();
    }

    [Category(Technical)]
    public void ShowZalboDebugMenu()
    {
        ZalboUI.getInstance().ShowDebugMenu();
        DebugPanel.Hide();
    }

    [Category(Technical)]
    public void TestShowWelcomePackOffer()
    {
        commands.Create<ShowWelcomePackOfferScreenCommand>().ExecuteAsync().Forget(this);
        DebugPanel.Hide();
    }

    [Category(Technical)]
    public void ResetFunnel() => analytics.ResetFunnelProgress();

    [Category(Technical)]
    public void Save()
    {
        // The order matters: the game state is saved, the disk work is brought to its end, and
        // then the result is read back. Reading sooner could mark the save before this one.
        persistence.Save();
        BackgroundWork.Disk.Finish();
        marked = saveSource.Load();
    }

    /// <summary>Goes back to the last press of Save: the file itself has followed the game since.</summary>
    [Category(Technical)]
    public void Load()
    {
        // Pending writes must end first, or one of them could land on top of the marked save after
        // it is put back. With nothing marked, the game just reloads what the save source holds.
        BackgroundWork.Disk.Finish();
        if (marked != null)
            saveSource.Save(marked);
        persistence.Load();
    }

    [Category(Technical)]
    public void ResetAdsCooldown() => adsDataManager.ResetCooldownCounters();

    [Category(Technical)]
    public void CopyBuilderInfo() => ClipboardUtility.CopyToClipboard(BuildInfo.Data.ToString());

    [Category(Technical)]
    public void CopyRemoteConfig() => ClipboardUtility.CopyToClipboard(JsonConvert.SerializeObject(Zalbo.gameConfig));

    [Category(Vibration)]
    public void VibrateError() => Haptics.Play(HapticPreset.Failure);

    [Category(Vibration)]
    public void VibrateRigid() => Haptics.Play(HapticPreset.RigidImpact);

    [Category(Vibration)]
    public void VibrateMedium() => Haptics.Play(HapticPreset.MediumImpact);

    [Category(Vibration)]
    public void VibrateSuccess() => Haptics.Play(HapticPreset.Success);

    [Category(Vibration)]
    public void VibrateLight() => Haptics.Play(HapticPreset.LightImpact);

    [Category(Vibration)]
    public void VibrateSoft() => Haptics.Play(HapticPreset.SoftImpact);

    /// <summary>
    /// The list works with positions, not with the numbers behind the enum. With values 0, 5 and
    /// 10, a selected 5 gives position 1, and choosing position 2 passes on 10. Names and values
    /// come from Enum in the same order, so one position fits both. A value the enum does not
    /// declare gives -1, which the other overload turns into 0.
    /// </summary>
    static DropdownOptionData ClosingList<T>(T selected, Action<T> choose) where T : struct, Enum =>
        ClosingList(Enum.GetNames<T>(), Array.IndexOf(Enum.GetValues<T>(), selected), index => choose(Enum.GetValues<T>()[index]));

    /// <summary>
    /// Called once the game loads, since the starting selections are read from the live language,
    /// camera and advert settings. The locales are copied to a list so that the names shown and the
    /// choice made use the same positions.
    /// </summary>
    void CreateTechnicalLists()
    {
        var locales = Strings.Locales.ToList();
        Localization = ClosingList(locales.Select(locale => locale.Name), locales.IndexOf(Strings.Selected), index => Strings.Selected = locales[index]);
        CameraUpdateMethods = ClosingList(camera.Brain.UpdateMethod, method => camera.Brain.UpdateMethod = method);
        AdsBannerModes = ClosingList(adsDataManager.Config.BannerDisplayMode, mode => adsDataManager.Config.BannerDisplayMode = mode);
    }
}
