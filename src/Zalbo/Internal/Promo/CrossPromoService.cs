/*
 * Shows downloaded films in a box that the caller lends, and reports each showing and click. Init
 * starts the loading once, and Show does nothing but warn until isInitialized is set. Show then
 * takes over the box, its button and its player, moves currentLine to the next ready film, and
 * plays it or reports why the player can't. Click looks the film up again through currentLine, so
 * that index must keep naming the film in the box. Hide stops the player and lets go of all three
 * objects.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tasks;
using Vell.Utils.Singleton;

namespace Brimlo.Internal;

/// <summary>Fetches films of the publisher's other games, and shows them in turn in a <see cref="CrossPromo"/>.</summary>
public sealed partial class CrossPromoService : Singleton<CrossPromoService>
{
    const double TrackingSeconds = 5;
    const string Placement = "crosspromo";
    const string ClickIdLetters = "0123456789qwertyuiopasdfghjklzxcvbnmQWERTYUIOPASDFGHJKLZXCVBNM";

    CrossPromoResponseLine[] lines = [];
    /// <summary>
    /// -1 until a film has been chosen: the first step of NextLine then lands on 0, and Click
    /// ignores presses.
    /// </summary>
    int currentLine = -1;
    bool wasInitialized, isInitialized, isClickProcessing;
    SceneObject? promoObject;
    Button? crossPromoButton;
    VideoPlayer? videoPlayer;

    /// <summary>There is a film to show, and the player hasn't paid to see none.</summary>
    public bool IsAvailable() => isInitialized && !ZBManager.Instance.IsPremium && Array.Exists(lines, line => line.IsReady());

    internal void Init()
    {
        if (wasInitialized)
        {
            ZalboDebug.Log("[CrossPromo] init was started earlier.");
            return;
        }
        // Set before the loading starts, so that a second call during the loading doesn't start
        // another.
        wasInitialized = true;
        LoadAsync().Forget(this);
    }

    internal void Show(SceneObject? promo, Button? button, VideoPlayer? player)
    {
        if (!isInitialized)
        {
            ZalboDebug.LogWarning("[CrossPromo] service not initialized.");
            return;
        }
        if (promo == null || button == null || player == null)
        {
            ZalboDebug.LogError("[CrossPromo][Show] Invalid arguments.");
            return;
        }
        // The old button is let go before the new one is heard. Without this, two calls with the
        // same button would make one press count twice.
        crossPromoButton?.OnClick.Raised -= Click;
        (promoObject, crossPromoButton, videoPlayer) = (promo, button, player);
        button.OnClick.Raised += Click;
        // The box is already kept at this point, so Hide can release it even when there was no
        // film to show.
        if (!IsAvailable())
            return;
        var line = NextLine();
        try
        {
            player.Stop();
            player.Url = FileOf(line).FilePath;
            isClickProcessing = false;
            // The object has to be active before the player is asked. If the player is still not
            // active and enabled, the cause lies in a parent or in the player itself.
            promo.SetActive(true);
            if (player.IsActiveAndEnabled)
                Play(line, player);
            else
                ReportHidden(player);
        }
        catch (Exception e)
        {
            // currentLine has moved on already, so the next Show tries the film after the failed
            // one.
            HandleError($"[Show] Message: {e.Message}, stacktrace: {e.StackTrace}", line.ExternalId);
        }
    }

    internal void Hide()
    {
        crossPromoButton?.OnClick.Raised -= Click;
        videoPlayer.OrNull()?.Stop();
        promoObject.OrNull()?.SetActive(false);
        (promoObject, crossPromoButton, videoPlayer) = (null, null, null);
    }

    /// <summary>
    /// Hides the box but keeps its references: Click ignores presses while the object is inactive,
    /// and a later Show or Hide still unhooks the button.
    /// </summary>
    internal void OnVideoPlayerError(VideoPlayer player, string message)
    {
        ZalboDebug.LogError($"[CrossPromo] {message}");
        promoObject.OrNull()?.SetActive(false);
        ZBBridgeManager.TrackEvent("cross_error", extra1: message);
    }

    static void HandleError(string message, string extra = "")
    {
        ZalboDebug.LogError($"[CrossPromo]{message}");
        ZBBridgeManager.TrackEvent(ZBUtils.ExceptionEvent, extra1: message, extra2: extra);
    }

    static void Play(CrossPromoResponseLine line, VideoPlayer player)
    {
        ZBBridgeManager.TrackEvent("cross_show", extra1: line.AppTitle, extra2: line.ExternalId);
        ZalboDebug.Log($"[CrossPromo] Show: {line.AppTitle} - {line.ExternalId}");
        if (line.HasCatalog)
            ZBBridgeManager.TrackZalCatalogueOffer(Placement);
        // Not awaited, so the film doesn't wait for the tracking server.
        TrackImpression(line).Forget();
        player.Play();
    }

    static void ReportHidden(VideoPlayer player)
    {
        var reasons = (player.Owner.IsActive ? "" : "The player's object is not active in the hierarchy. ")
            + (player.Owner.ActiveSelf ? "" : "The player's object is inactive. ")
            + (player.Enabled ? "" : "The player is disabled.");
        ZalboDebug.LogError($"[CrossPromo][Show] {reasons}");
        ZBBridgeManager.TrackEvent("cross_error", extra1: $"Show failed. {reasons}");
    }

    static async Task TrackImpression(CrossPromoResponseLine line)
    {
        var answer = await NetworkService.GetAsString(line.ImpressionUrl, TrackingSeconds);
        if (answer.Error != null)
            ZalboDebug.Log($"[CrossPromo] TrackImpression NetworkError: {answer.Error}");
        else if (answer.Body.Length > 0)
            ZalboDebug.Log($"[CrossPromo]: {answer.Text}");
    }

    /// <summary>One of them must be ready.</summary>
    CrossPromoResponseLine NextLine()
    {
        // Steps at least once, so a film repeats only when no other is ready. With three lines of
        // which 0 and 2 are ready, 2 is followed by (2 + 1) % 3 = 0, and 0 by 2, as 1 is skipped.
        // The loop ends only at a ready line, which is why Show asks IsAvailable first.
        do
            currentLine = (currentLine + 1) % lines.Length;
        while (!lines[currentLine].IsReady());
        return lines[currentLine];
    }

    void Click()
    {
        // A press counts only while the box is visible, no earlier click is still being sent, and
        // a film has been chosen.
        if (promoObject.OrNull() is not { IsActive: true } || isClickProcessing || currentLine < 0)
            return;
        var line = lines[currentLine];
        ZBBridgeManager.TrackEvent("cross_click", extra1: line.AppTitle, extra2: line.ExternalId);
        if (line.HasCatalog)
            ZBBridgeManager.ShowZalCatalogue(Placement, line.CatalogParams ?? "");
        else
            FollowClick(line).Forget(this);
    }

    /// <summary>The box may have gone on to another game by the time the click is counted.</summary>
    async Task FollowClick(CrossPromoResponseLine line)
    {
        isClickProcessing = true;
        var clickId = Random.Shared.GetString(ClickIdLetters, 10);
        ZBBridgeManager.TrackEvent("cross_click_id", extra1: clickId, extra2: line.ExternalId);
        // ClickUrl must already contain a query, since the id is joined on with "&". The answer is
        // ignored: a failure comes back as a value, so the store opens even when the click
        // couldn't be counted, after a wait of about five seconds at the longest.
        await NetworkService.GetAsString($"{line.ClickUrl}&click_id={clickId}", TrackingSeconds, followsRedirects: false);
        isClickProcessing = false;
        var storePage = ZBManager.Instance.Config.storePage + Uri.EscapeDataString(line.AppStoreId ?? "");
        WebAddress.Open(string.IsNullOrEmpty(line.ResultUrl) ? storePage : line.ResultUrl);
    }
}
