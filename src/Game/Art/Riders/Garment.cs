using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;

namespace Dova.Art.Riders;

/// <summary>Something a rider wears, or a visible part of the body. All of them fit the same skeleton.</summary>
public sealed record Garment(string Name, Func<Model> Create)
{
    public static readonly Garment Hoodie = new("hoodie", Riders.Hoodie.Create);
    public static readonly Garment RaceJacket = new("race-jacket", Riders.RaceJacket.Create);
    public static readonly Garment Tee = new("tee", Riders.Tee.Create);
    public static readonly Garment CargoTrousers = new("cargo-trousers", Riders.CargoTrousers.Create);
    public static readonly Garment RaceTrousers = new("race-trousers", Riders.RaceTrousers.Create);
    public static readonly Garment Sneakers = new("sneakers", Riders.Sneakers.Create);
    public static readonly Garment Boots = new("boots", Riders.Boots.Create);
    public static readonly Garment Gloves = new("gloves", Riders.Gloves.Create);
    public static readonly Garment Head = new("head", Riders.Head.Create);
    public static readonly Garment Neck = new("neck", Riders.Head.NeckOnly);
    public static readonly Garment FullHelmet = new("full-helmet", Helmet.FullFace);
    public static readonly Garment OpenHelmet = new("open-helmet", Helmet.OpenFace);
    public static readonly Garment Ponytail = new("ponytail", Hair.Ponytail);
    public static readonly Garment Curls = new("curls", Hair.Curls);
    public static readonly Garment Cap = new("cap", Hats.BackwardCap);
    public static readonly Garment Beanie = new("beanie", Hats.Beanie);
    public static readonly Garment Beard = new("beard", Hats.Beard);

    public static readonly Garment[] All =
    [
        Hoodie, RaceJacket, Tee, CargoTrousers, RaceTrousers, Sneakers, Boots, Gloves, Head, Neck, FullHelmet, OpenHelmet,
        Ponytail, Curls, Cap, Beanie, Beard
    ];
}

/// <summary>A garment as a mesh for the bones of <see cref="Bone"/>.</summary>
public sealed record GarmentMesh(Garment Garment) : MeshLevelsRecipe($"riders/{Garment.Name}")
{
    protected override Delegate Maker => Garment.Create;

    protected override Mesh[] Make() => DetailLevels.Of(Garment.Create().WithOcclusion(0.35f, BodyShape.Stand.Value), Figure.BindPoses());
}
