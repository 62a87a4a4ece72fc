using Dova.Engine;
using Dova.Engine.Interface;
using static Dova.Engine.Interface.Elements;

namespace Brimlo.Internal;

/// <summary>A box that shows the publisher's other games, or the native side's own advert where the remote configuration names one.</summary>
public sealed class CrossPromo : Component
{
    /// <summary>What is there only while something is shown.</summary>
    public RectTransform promoRect = null!;
    public Image inPlayImage = null!;
    public RichText inPlayText = null!;
    public VideoPlayer videoPlayer = null!;
    public Button promoButton = null!;

    static bool IsInPlay => ZBManager.Instance.RemoteConfig.ads_settings?["inplay_id"]?.ToString() is { Length: > 0 };

    /// <summary>A square box, to be placed in a template.</summary>
    public static Element Box(float size) => new Element("Cross promo").Size(size, size).With<PromoBoxResizer>()
    [
        Block(Color.Black).Named("Promo").With<Button>().Get(out Button button)
        [
            Group("Film").With<VideoPlayer>().Get(out VideoPlayer player),
            Block(Color.White).Named("In play").Get(out Image image),
            ZalboAssets.Label("Ad", 28).At(Anchor.TopLeft, 8, 8).Get(out RichText text)
        ]
    ].With<CrossPromo>(box =>
    {
        (box.promoRect, box.promoButton, box.videoPlayer) = (button.Transform.Rectangle!, button, player);
        (box.inPlayImage, box.inPlayText) = (image, text);
    });

    /// <summary>The next film that is ready; nothing happens when there is none.</summary>
    public void Show()
    {
        inPlayImage.Owner.SetActive(IsInPlay);
        inPlayText.Owner.SetActive(IsInPlay);
        if (IsInPlay)
        {
            ZBBridgeManager.Call("showInPlay", promoRect, inPlayImage, Owner.GetComponentInParent<Canvas>()?.RootCanvas);
            return;
        }
        ZalboDebug.LogWarning("[ZBPromo] InPlay disabled by config.");
        CrossPromoService.Instance.Show(promoRect.Owner, promoButton, videoPlayer);
    }

    public void Hide()
    {
        if (IsInPlay)
            ZBBridgeManager.Call("hideInPlay");
        else
            CrossPromoService.Instance.Hide();
    }

    internal static void Init()
    {
        if (!IsInPlay)
            CrossPromoService.Instance.Init();
    }

    protected override void OnCreate() => promoRect.Owner.SetActive(false);

    protected override void OnEnable() => videoPlayer.ErrorReceived += ReportError;

    protected override void OnDisable() => videoPlayer.ErrorReceived -= ReportError;

    static void ReportError(VideoPlayer player, string message) => CrossPromoService.Instance.OnVideoPlayerError(player, message);
}
