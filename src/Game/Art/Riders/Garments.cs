/*
 * Lists the garments as shared, immutable descriptions: a name, the method that sculpts it and how
 * it behaves. Listing one costs little, since its method runs only when GarmentMesh makes the
 * meshes. The way an entry is built decides its treatment: the constructor gives shade from the
 * figure and ties to the wearer's build, Close drops the shade, and OnHead drops the ties.
 */
namespace Dova.Art.Riders;

/// <summary>Everything that has been sculpted for riders.</summary>
public static class Garments
{
    /// <summary>
    /// The name becomes part of the mesh recipe's name, "riders/trunk" here, so it must stay unique
    /// in this list. The field may be renamed freely, the string may not.
    /// </summary>
    public static readonly Garment Trunk = Garment.Close("trunk", BareBody.Trunk);
    public static readonly Garment Hands = Garment.Close("hands", Gloves.BareHands);
    public static readonly Garment Legs = Garment.Close("legs", BareBody.Legs);
    public static readonly Garment Ankles = Garment.Close("ankles", BareBody.Ankles);
    public static readonly Garment Feet = Garment.Close("feet", BareBody.Feet);
    /// <summary>
    /// The neck counts as part of the head: it keeps one shape for all builds, so that it fits
    /// every head and helmet.
    /// </summary>
    public static readonly Garment Neck = Garment.OnHead("neck", Head.NeckOnly);
    public static readonly Garment MaleHead = Garment.OnHead("head-male", Head.Male);
    public static readonly Garment FemaleHead = Garment.OnHead("head-female", Head.Female);

    /// <summary>
    /// Flutter is the most that the wind may move the cloth; GarmentMesh scales it down near hands,
    /// feet, head and pelvis. A point 0.14 from the nearest hand, foot or head joint, and well away
    /// from the pelvis, gets half, so 0.5 here.
    /// </summary>
    public static readonly Garment HoodedTop = new("hoodie", Hoodie.Create, Flutter: 1);
    public static readonly Garment Varsity = new("varsity", Hoodie.Varsity, Flutter: 0.7f);
    public static readonly Garment DinoTop = new("dino-top", DinoSuit.Top, Flutter: 0.6f);
    public static readonly Garment LeatherJacket = new("race-jacket", RaceJacket.Create, Flutter: 0.15f);
    public static readonly Garment PlainTee = new("tee", Tee.Plain, Flutter: 0.6f);
    public static readonly Garment Waistcoat = new("waistcoat", Tee.WithWaistcoat, Flutter: 0.3f);
    public static readonly Garment RidingGloves = new("gloves", Gloves.Create);

    /// <summary>
    /// Trousers are Close because their waist lies inside the figure, which would otherwise darken
    /// it.
    /// </summary>
    public static readonly Garment Cargos = Garment.Close("cargo-trousers", CargoTrousers.Create, flutter: 0.6f);
    public static readonly Garment Joggers = Garment.Close("joggers", CargoTrousers.Joggers, flutter: 0.7f);
    public static readonly Garment Jeans = Garment.Close("jeans", Denim.Jeans, flutter: 0.2f);
    public static readonly Garment Shorts = Garment.Close("shorts", Denim.Shorts, flutter: 0.8f);
    public static readonly Garment Leathers = Garment.Close("race-trousers", RaceTrousers.Create);
    public static readonly Garment DinoBottom = Garment.Close("dino-bottom", DinoSuit.Bottom, flutter: 0.6f);

    /// <summary>
    /// Shoes lie outside the figure and take its shade, and with no flutter given they stay still
    /// in the wind.
    /// </summary>
    public static readonly Garment CanvasShoes = new("sneakers", Sneakers.Create);
    public static readonly Garment HighTops = new("high-tops", Boots.HighTops);
    public static readonly Garment BuckledBoots = new("boots", Boots.Create);
    public static readonly Garment DinoFeet = new("dino-feet", DinoSuit.Feet);

    /// <summary>
    /// OnHead takes no flutter, so everything from here to the end of the list, hair included, has
    /// a wind share of 0.
    /// </summary>
    public static readonly Garment FullHelmet = Garment.OnHead("full-helmet", Helmet.FullFace);
    public static readonly Garment DisplayHelmet = Garment.OnHead("display-helmet", Helmet.WithDisplay);
    public static readonly Garment OpenHelmet = Garment.OnHead("open-helmet", Helmet.OpenFace);
    public static readonly Garment Cap = Garment.OnHead("cap", Hats.BackwardCap);
    public static readonly Garment Beanie = Garment.OnHead("beanie", Hats.Beanie);
    public static readonly Garment DinoHood = Garment.OnHead("dino-hood", DinoSuit.Hood);

    public static readonly Garment Bandana = Garment.OnHead("bandana", Masks.Bandana);
    public static readonly Garment Respirator = Garment.OnHead("respirator", Masks.Respirator);
    public static readonly Garment TigerMuzzle = Garment.OnHead("tiger-muzzle", Masks.TigerMuzzle);
    public static readonly Garment DisplayMask = Garment.OnHead("display-mask", Masks.WithDisplay);
    public static readonly Garment Beard = Garment.OnHead("beard", FaceDetails.Beard);
    public static readonly Garment Moustache = Garment.OnHead("moustache", FaceDetails.Moustache);
    public static readonly Garment Shades = Garment.OnHead("shades", FaceDetails.Shades);
    public static readonly Garment StarGlasses = Garment.OnHead("star-glasses", FaceDetails.StarGlasses);

    public static readonly Garment Ponytail = Garment.OnHead("ponytail", Hair.Ponytail);
    public static readonly Garment Pigtails = Garment.OnHead("pigtails", Hair.Pigtails);
    public static readonly Garment Buns = Garment.OnHead("buns", Hair.Buns);
    public static readonly Garment Bob = Garment.OnHead("bob", Hair.Bob);
    public static readonly Garment Curls = Garment.OnHead("curls", Hair.Curls);
    public static readonly Garment Crop = Garment.OnHead("crop", Hair.Crop);
    public static readonly Garment Mohawk = Garment.OnHead("mohawk", Hair.Mohawk);
    public static readonly Garment Quiff = Garment.OnHead("quiff", Hair.Quiff);
}
