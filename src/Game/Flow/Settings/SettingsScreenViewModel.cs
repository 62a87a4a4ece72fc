/*
 * Stands between the settings screen and SettingsData. Its commands write to the shared settings,
 * and SettingsController, which listens to these, brings the change to sound, gamepads and
 * picture. OnEnable fills in what the screen shows, hears the quality buttons and lets the
 * commands run; OnDisable undoes the last two. Saving belongs to the Close command alone, not to
 * OnDisable.
 */
using Brimlo;
using Dova.AppUtils;
using Dova.Core;
using Dova.Debugging;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Persistence;
using Dova.Settings;
using Panto;
using Vell;

namespace Dova.UI;

public sealed class SelectableQualityButtonViewModel(SelectableButtonsViewModelsGroup<SelectableQualityButtonViewModel> group, int level)
    : SelectableButtonViewModel<SelectableQualityButtonViewModel>(group)
{
    public int QualityLevel => level;
}

/// <summary>Edits the settings, which apply themselves. Closing saves the game.</summary>
public sealed class SettingsScreenViewModel : ViewModel
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly PersistenceManager persistenceManager = null!;
    [Inject] readonly SettingsData settingsData = null!;
    [Inject] readonly DebugModeInitializer debugModeInitializer = null!;
    [Inject] readonly GameConfig gameConfig = null!;

    readonly SelectableButtonsViewModelsGroup<SelectableQualityButtonViewModel> qualityButtonsGroup = new();
    /// <summary>
    /// The condition that all commands share: true from OnEnable to OnDisable.
    /// </summary>
    readonly ObservableVariable<bool> isShown = new(false);

    /// <summary>
    /// The lambdas read the injected fields when a command runs, so none of these needs to be
    /// filled yet.
    /// </summary>
    public SettingsScreenViewModel()
    {
        // The numbers are quality levels, in the same order as the material keywords low, medium
        // and high in SettingsController.
        LowQualityButton = new(new SelectableQualityButtonViewModel(qualityButtonsGroup, 0));
        MidQualityButton = new(new SelectableQualityButtonViewModel(qualityButtonsGroup, 1));
        HighQualityButton = new(new SelectableQualityButtonViewModel(qualityButtonsGroup, 2));
        // "^= true" flips the value. Music that is on goes from true to false, and
        // SettingsController then calls MuteMusic(true).
        SwitchMusic = new(isShown, () => settingsData.IsMusicEnabled.Value ^= true);
        SwitchSounds = new(isShown, () => settingsData.IsSoundsEnabled.Value ^= true);
        SwitchHaptic = new(isShown, () => settingsData.IsHapticEnabled.Value ^= true);
        ChangeRenderScale = new(isShown, scale => settingsData.RenderScale.Value = scale);
        ChangeQualityLevel = new(isShown, level => settingsData.QualityLevel.Value = level);
        RevokeGDPR = new(isShown, Zalbo.revokeGdprConsent);
        OpenSupport = new(isShown, () => Zalbo.OpenSupportPage(""));
        OpenPrivacyPolicy = new(isShown, () => WebAddress.Open(Zalbo.GetPrivacyPolicyLink()));
        OpenDiscord = new(isShown, () => WebAddress.Open(gameConfig.DiscordUrl));
        OpenFacebook = new(isShown, () => WebAddress.Open(gameConfig.FacebookUrl));
        OpenInstagram = new(isShown, () => WebAddress.Open(gameConfig.InstagramUrl));
        ActivateDeveloperMode = new(isShown, () => debugModeInitializer.Activate());
        Close = new(isShown, SaveAndClose);
    }

    public ObservableVariable<SelectableQualityButtonViewModel> LowQualityButton { get; }
    public ObservableVariable<SelectableQualityButtonViewModel> MidQualityButton { get; }
    public ObservableVariable<SelectableQualityButtonViewModel> HighQualityButton { get; }
    /// <summary>
    /// These hand out the variables of SettingsData themselves, not copies. A change from
    /// elsewhere, such as a gamepad that SettingsController finds, reaches the open screen without
    /// further code.
    /// </summary>
    public IObservableVariable<float> RenderScale => settingsData.RenderScale;
    public IObservableVariable<float> MinRenderScale => settingsData.MinRenderScale;
    public IObservableVariable<float> MaxRenderScale => settingsData.MaxRenderScale;
    public IObservableVariable<bool> IsMusicEnabled => settingsData.IsMusicEnabled;
    public IObservableVariable<bool> IsSoundsEnabled => settingsData.IsSoundsEnabled;
    public IObservableVariable<bool> IsHapticEnabled => settingsData.IsHapticEnabled;
    public IObservableVariable<bool> IsHapticSupported => settingsData.IsHapticSupported;
    public ObservableVariable<string> Version { get; } = new();
    public ObservableVariable<bool> IsGdprApplicable { get; } = new();
    public ObservableVariable<bool> ShowSupport { get; } = new(false);
    public ObservableVariable<bool> ShowPrivacyPolicy { get; } = new(false);
    public ObservableVariable<bool> ShowDiscord { get; } = new(false);
    public ObservableVariable<bool> ShowFacebook { get; } = new(false);
    public ObservableVariable<bool> ShowInstagram { get; } = new(false);

    public ObservableCommand SwitchMusic { get; }
    public ObservableCommand SwitchSounds { get; }
    public ObservableCommand SwitchHaptic { get; }
    public ObservableCommand<float> ChangeRenderScale { get; }
    public ObservableCommand<int> ChangeQualityLevel { get; }
    public ObservableCommand RevokeGDPR { get; }
    public ObservableCommand OpenSupport { get; }
    public ObservableCommand OpenPrivacyPolicy { get; }
    public ObservableCommand OpenDiscord { get; }
    public ObservableCommand OpenFacebook { get; }
    public ObservableCommand OpenInstagram { get; }
    public ObservableCommand ActivateDeveloperMode { get; }
    public ObservableCommand Close { get; }

    protected override void OnEnable()
    {
        Version.Value = AppVersionProvider.Version;
        // The answer can be null; this counts as not applicable, and the consent link stays
        // hidden.
        IsGdprApplicable.Value = Zalbo.isGdprApplicable() ?? false;
        // Before anybody listens, so that opening writes nothing back.
        qualityButtonsGroup.Select(settingsData.QualityLevel.Value);
        qualityButtonsGroup.Selected.Changed += OnQualitySelected;
        isShown.Value = true;
        ShowSupport.Value = gameConfig.ShowSupport;
        // Links with no valid address are hidden. Support goes by its switch in the configuration
        // alone, and Instagram needs both a switch and a valid address.
        ShowPrivacyPolicy.Value = WebAddress.IsValid(Zalbo.GetPrivacyPolicyLink());
        ShowDiscord.Value = WebAddress.IsValid(gameConfig.DiscordUrl);
        ShowFacebook.Value = WebAddress.IsValid(gameConfig.FacebookUrl);
        ShowInstagram.Value = gameConfig.ShowInstagram && WebAddress.IsValid(gameConfig.InstagramUrl);
    }

    protected override void OnDisable()
    {
        isShown.Value = false;
        // OnEnable subscribes at each opening. Without this line, a selection after the second
        // opening would run the command twice.
        qualityButtonsGroup.Selected.Changed -= OnQualitySelected;
    }

    /// <summary>
    /// The level goes through the command to SettingsData.QualityLevel. SettingsController then
    /// stores it as a preference and applies it, at once or two frames later.
    /// </summary>
    void OnQualitySelected(SelectableQualityButtonViewModel button) => ChangeQualityLevel.Execute(button.QualityLevel);

    void SaveAndClose()
    {
        // Saving comes first, so if it throws, the window is not hidden. Hiding the window in
        // another way does not save.
        persistenceManager.Save();
        uiFrame.HideWindow<SettingsScreen>().Execute();
    }
}
