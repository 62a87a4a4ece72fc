using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tasks;
using Dova.EntryPoint;

namespace Dova.Ads;

/// <summary>Keeps the safe area beside it above the banner.</summary>
public sealed class BottomAdBannerMarginsProvider : Component, IMarginsProvider
{
    /// <summary>Between the banner and the area, in units of the canvas.</summary>
    public float padding;

    IAdsService? adsService;
    SafeArea? safeArea;

    public float LeftMargin => 0;

    public float RightMargin => 0;

    public float TopMargin => 0;

    public float BottomMargin =>
        safeArea != null && adsService is { IsBannerActive.Value: true } ? adsService.BannerSize + safeArea.ToPixels(padding) : 0;

    public void SetLayoutGroup(SafeArea group) => safeArea = group;

    protected override void OnCreate() => adsService = ContainerProvider.Instance.Resolve<IAdsService>();

    protected override void OnEnable()
    {
        adsService?.IsBannerActive.Changed += OnBannerChanged;
        if (adsService is { IsBannerActive.Value: true })
            OnBannerChanged(true);
    }

    protected override void OnDisable() => adsService?.IsBannerActive.Changed -= OnBannerChanged;

    void OnBannerChanged(bool isActive) => RefreshLater().Forget(this);

    /// <summary>The banner tells its size only once it is there.</summary>
    async Task RefreshLater()
    {
        await Wait.EndOfUpdate();
        safeArea.OrNull()?.Refresh();
    }
}
