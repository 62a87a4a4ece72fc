namespace Dova.Art.Riders;

/// <summary>The two shapes that the one figure is morphed into.</summary>
public enum BodyBuild { Female, Male }

/// <summary>What one of the riders looks like without clothes, but for vest, shorts and socks.</summary>
public sealed record Physique(string Id, BodyBuild Build, Complexion Complexion)
{
    public static readonly Colourway Underwear = new(0xE9EAF2, 0x3A4A8C, 0xFF3D81);

    public static readonly Physique[] All =
    [
        new("FemaleBody", BodyBuild.Female, new(0xF0B68C, 0xFF4D8D, 0x2B8FD0)),
        new("MaleBody", BodyBuild.Male, new(0xD89A6A, 0x3A2018, 0x3C7A4A)),
        new("FemaleBody_Dark", BodyBuild.Female, new(0x8A5238, 0x6A3FD8, 0x6A3A1C)),
        new("FemaleBody_Tan", BodyBuild.Female, new(0xE2AC80, 0x20182C, 0x4A3020)),
        new("MaleBody_Dark", BodyBuild.Male, new(0x7A4630, 0x1EC8B4, 0x6A3A1C)),
        new("MaleBody_Pale", BodyBuild.Male, new(0xF0BC9C, 0xC8581E, 0x3C7AA0)),
    ];

    public Garment Head => Build == BodyBuild.Female ? Garments.FemaleHead : Garments.MaleHead;

    /// <summary>All parts of the body.</summary>
    public Garment[] Parts => [Garments.Trunk, Garments.Hands, Garments.Legs, Garments.Ankles, Garments.Feet, Garments.Neck, Head];

    public static Physique? Find(string id) => Array.Find(All, physique => physique.Id == id);
}
