/*
 * Cheers the player's landings and hits, and keeps one toast up to date through a sequence of
 * tricks. Each fixed step shows the active trick's progress or the ended one's result, and then
 * times the jump. The trick events call the same ShowResult, which clears currentTrickData so that
 * a result is told once. Without a player in the race nothing is subscribed and the steps do
 * nothing.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Injection;
using Dova.Localization;

namespace Dova.UI.Toasts;

/// <summary>Cheers the player's jumps and takedowns, and counts the degrees of his tricks.</summary>
public sealed class StuntToastsSystem(ToastPanelController toastPanelController) : IRaceInitSubSystem, IPostFixedTickable, ITickable, IDisposable
{
    /// <summary>
    /// Contacts that follow each other within this time bring one cheer.
    /// </summary>
    const float HitToastCooldownDuration = 0.1f;

    /// <summary>A trick's toast stays for as long as the trick takes, and then for so long.</summary>
    const float LongDuration = 900, TrickToastDuration = 2;

    readonly ToastConfig config = toastPanelController.Config;
    readonly SoundEvent failed = Assets.Require<SoundEvent>("audio/effects/trick-failed");

    /// <summary>Its own, or a cheer would change how the rivals ride. Each race begins at another frame, and so with another cheer.</summary>
    readonly RandomSource dice = new((int)Time.FrameCount);
    RaceSystem? race;
    CarRaceData? player;

    /// <summary>Until its result is shown.</summary>
    TrickData? currentTrickData;
    /// <summary>
    /// Shared by the tricks of a sequence and let go at its end. The panel controller still counts
    /// its time down after that.
    /// </summary>
    Toast? currentTrickToast;
    float jumpDuration;
    bool isGrounded, isJumping;
    float hitToastCooldown;

    /// <summary>
    /// Cut to whole degrees. It needs a current trick, so callers must have checked for one or just
    /// set it.
    /// </summary>
    int Degrees => (int)(currentTrickData!.Progress.Value * RigSpinTrickFeature.FullRotation);

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        race = raceSystem;
        player = carRaceDatas.Player();
        player?.CarCollisionsProcessor.PlayerOtherCarCollided += OnOtherCarHit;
        player?.CarRespawnTrigger.Respawned += OnRespawned;
        player?.DispatchTricksController?.TrickStarted += OnTrickStarted;
        player?.DispatchTricksController?.TrickSequenceFinished += OnSequenceFinished;
    }

    public void Dispose()
    {
        player?.CarCollisionsProcessor.PlayerOtherCarCollided -= OnOtherCarHit;
        player?.CarRespawnTrigger.Respawned -= OnRespawned;
        player?.DispatchTricksController?.TrickStarted -= OnTrickStarted;
        player?.DispatchTricksController?.TrickSequenceFinished -= OnSequenceFinished;

        // Left in mid-trick, its toast would still be there in the next race.
        currentTrickToast?.Duration = 0;
    }

    public void Tick() => hitToastCooldown = Math.Max(0, hitToastCooldown - Time.DeltaTime);

    public void PostFixedTick()
    {
        if (player == null)
            return;
        // No trick at all also ends in ShowResult, which then returns at once.
        if (currentTrickData is { IsTrickActive.Value: true })
            ShowProgress();
        else
            ShowResult();
        TimeJump();
    }

    /// <summary>
    /// Rich text with two hex digits a channel, so (1, 0.5, 0) becomes #FF8000. The clamp in Byte
    /// keeps a channel from needing a third digit.
    /// </summary>
    static string Colored(string text, Color color) => $"<color=#{Byte(color.R):X2}{Byte(color.G):X2}{Byte(color.B):X2}>{text}</color>";

    static int Byte(float channel) => (int)MathF.Round(Numbers.Clamp01(channel) * 255);

    void TimeJump()
    {
        // A jump begins only in the step that goes from ground to air. A car that is in the air
        // from the outset, or has exploded there, must touch the ground first.
        var wasGrounded = isGrounded;
        isGrounded = player!.CarController.IsGrounded;
        // Who lands behind the finish is cheered for his place.
        if (isGrounded && isJumping && jumpDuration >= config.JumpDetectionDuration && race!.IsRaceActive)
            Cheer(config.JumpLandingToasts, ToastType.Default);
        // Must come after the landing check, which needs the state and the time of the step
        // before. Landing then sets both back.
        isJumping = !isGrounded && (isJumping || wasGrounded) && !player.CarHealth.IsExploded;
        jumpDuration = isJumping ? jumpDuration + Time.FixedDeltaTime : 0;
    }

    void Cheer(LocalizedString[] cheers, ToastType type)
    {
        if (cheers.Length > 0)
            toastPanelController.ShowToast(cheers[dice.Range(0, cheers.Length)].ToString(), config.Duration, type);
    }

    /// <summary>Nothing turned is nothing to be told.</summary>
    void ShowProgress()
    {
        if (Degrees > 0)
            Show(toastPanelController.TrickText.Of(Degrees), LongDuration);
    }

    void ShowResult()
    {
        if (currentTrickData == null)
            return;
        var isComplete = currentTrickData.IsComplete;
        // Raised before Show, which passes the toast on to its widget: the widget tells a success
        // by the changed State.
        if (isComplete)
            currentTrickToast?.State += 1;
        // A success colours only the number, a failure the whole text. Either way the long
        // duration gives way to the short one. A trick without a whole degree leaves the toast as
        // it was.
        if (Degrees > 0)
            Show(isComplete ? $"{config.TrickTemplate}:{Colored($" {Degrees}", config.TrickNormalColor)}"
                : Colored(toastPanelController.TrickText.Of(Degrees), config.TrickFailColor), TrickToastDuration);
        if (!isComplete)
            failed.Play();
        currentTrickData = null;
    }

    void Show(string message, float duration)
    {
        // A toast that is fading or gone isn't revived: a new one takes its place, with its State
        // at 0 again.
        if (!toastPanelController.CheckToastIsVisible(currentTrickToast))
        {
            currentTrickToast = toastPanelController.ShowToast(message, duration, ToastType.Trick);
            return;
        }
        (currentTrickToast.Message, currentTrickToast.Duration) = (message, duration);
        toastPanelController.UpdateToast(currentTrickToast);
    }

    void OnOtherCarHit()
    {
        if (hitToastCooldown > 0)
            return;
        hitToastCooldown = HitToastCooldownDuration;
        Cheer(config.BotHitToasts, ToastType.Hit);
    }

    void OnTrickStarted(CarIdentityData car, TrickData trick)
    {
        // A trick that begins while another is active is passed over, and the first stays the
        // current one.
        if (currentTrickData is { IsTrickActive.Value: true })
            return;
        // The last one may have ended since the last step.
        ShowResult();
        currentTrickData = trick;
        ShowProgress();
    }

    void OnSequenceFinished(CarIdentityData car)
    {
        // The result still belongs on the old toast, so it comes before letting go. The next
        // sequence then opens a toast of its own.
        ShowResult();
        currentTrickToast = null;
    }

    void OnRespawned(CarIdentityData car)
    {
        // Time in the air before the respawn earns no cheer. An open trick is told with whatever
        // result it has by now.
        jumpDuration = 0;
        OnSequenceFinished(car);
    }
}
