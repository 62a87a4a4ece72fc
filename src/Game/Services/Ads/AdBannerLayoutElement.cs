/*
 * Reserves layout height for the banner. OnEnable switches the LayoutElement off in no-ads mode;
 * while it is on, the height is worked out again each frame, so it follows the banner's size and
 * the canvas scale.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.EntryPoint;

namespace Dova.Ads;

/// <summary>Asks its row or column for the height of the banner.</summary>
[Companion(typeof(LayoutElement))]
public sealed class AdBannerLayoutElement : Component
{
    /// <summary>In units of the canvas.</summary>
    public float padding;

    IAdsService adsService = null!;
    LayoutElement layoutElement = null!;

    protected override void OnCreate()
    {
        adsService = ContainerProvider.Instance.Resolve<IAdsService>()!;
        layoutElement = GetComponent<LayoutElement>()!;
    }

    protected override void OnEnable()
    {
        layoutElement.Enabled = !adsService.IsNoAdsMode;
        UpdateSize();
    }

    protected override void OnLateUpdate()
    {
        if (layoutElement.Enabled)
            UpdateSize();
    }

    /// <summary>
    /// A BannerSize of 150 at a scale of 3 with a padding of 10 gives 60. Without a canvas above it
    /// the height is 0, and a negative padding can't take it lower.
    /// </summary>
    void UpdateSize() => layoutElement.MinHeight =
        Owner.GetComponentInParent<Canvas>() is { } canvas ? Math.Max(0, adsService.BannerSize / canvas.ScaleFactor + padding) : 0;
}
