using Brimlo.Native;
using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Store;

/// <summary>Gives the publisher's stand-in a face: posters for its adverts, a strip for its banner, a till and a rating.</summary>
public sealed class PracticeCounter(IResolver resolver) : IInitializable, IDisposable
{
    /// <summary>Above all of the game's own interface, and outside of its frame, whose transitions stand still under an advert.</summary>
    public const int SortOrder = 30000;

    int advertsShown;
    SceneObject? banner;

    public void Initialize()
    {
        ZalboNative.Overlay = ShowAdvert;
        ZalboNative.Banner = ShowBanner;
        ZalboNative.RateDialog = () => Make(PracticeRating.Build);
        Checkout.Till = checkout => Make(PracticeTill.Build).GetComponent<PracticeTill>()!.Open(checkout);
    }

    public void Dispose() => (ZalboNative.Overlay, ZalboNative.Banner, ZalboNative.RateDialog, Checkout.Till) = (null, null, null, null);

    void ShowAdvert(Advert advert)
    {
        var brand = Brand.All[advertsShown++ % Brand.All.Length];
        Make(() => PracticeAdvert.Build(brand, advert.IsRewarded)).GetComponent<PracticeAdvert>()!.Run(advert);
    }

    void ShowBanner(bool isShown)
    {
        if (isShown)
            banner ??= Make(() => PracticeAdvert.BuildBanner(Brand.All[0]));
        banner?.SetActive(isShown);
    }

    /// <summary>It stays while levels come and go behind it.</summary>
    SceneObject Make(Func<SceneObject> recipe)
    {
        var made = Templates.Make(recipe, resolver: resolver);
        Scenes.Persist(made);
        return made;
    }
}
