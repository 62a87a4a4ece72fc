/*
 * Lists the skins of the game, each an id with a shape and a team's livery. Of turns an id into
 * its entry, and VehicleArt and VehicleIcon build from what it returns. VehicleBook walks All to
 * decide which liveries and icons are baked, so a skin added there is baked too.
 */
using Dova.Art.Liveries;
using static Dova.Art.Liveries.Team;

namespace Dova.Art.Vehicles;

/// <summary>
/// The name in lower case is part of the mesh's path, so renaming a shape moves its baked mesh.
/// VehicleArt builds shapes without a case of their own as bikes.
/// </summary>
public enum VehicleShape { Roadster, Racer, Scrambler, Skateboard, HoverBoard, Scooter, Wing }

/// <summary>What a skin looks like: a shape in a team's livery.</summary>
public sealed record VehicleLook(string Id, VehicleShape Shape, Team Team)
{
    /// <summary>
    /// The teams must stay above All, which reads them while static fields are filled in order.
    /// </summary>
    static readonly Team Blaze = Colours("BLAZE", 7, Pattern.Sash, "FF6A1A", "141B45", "2BD9FF", "FFC531");
    static readonly Team Volt = Colours("VOLT", 21, Pattern.Bolt, "18BFE8", "F4F6FF", "FF3D81", "FF3D81");
    static readonly Team Rush = Colours("RUSH", 42, Pattern.Dots, "FF2F74", "241650", "FFC531", "2BD9FF");
    static readonly Team Mint = Colours("MINT", 3, Pattern.Dots, "22B56A", "123A3A", "F4F6FF", "F4F6FF");
    static readonly Team Iron = Colours("IRON", 24, Pattern.Hazard, "D8452E", "22252F", "F4F6FF", "C8CCD8");
    static readonly Team Nova = Colours("NOVA", 16, Pattern.Bolt, "7A4DFF", "F4F6FF", "B8FF3D", "B8FF3D");
    static readonly Team Gold = Colours("GOLD", 1, Pattern.Chequers, "FFC02A", "14151C", "FFF3C8", "FFB93A");

    /// <summary>
    /// Ids must be unique, since Of returns the first match. The prefix does not settle the shape:
    /// skateboard_nova is a HoverBoard.
    /// </summary>
    public static readonly VehicleLook[] All =
    [
        new("bike_blaze", VehicleShape.Roadster, Blaze),
        new("bike_volt", VehicleShape.Racer, Volt),
        new("bike_mint", VehicleShape.Scrambler, Mint),
        new("bike_rush", VehicleShape.Roadster, Rush),
        new("bike_iron", VehicleShape.Scrambler, Iron),
        new("bike_nova", VehicleShape.Racer, Nova),
        new("bike_gold", VehicleShape.Racer, Gold),

        new("skateboard_blaze", VehicleShape.Skateboard, Blaze),
        new("skateboard_volt", VehicleShape.Skateboard, Volt),
        new("skateboard_mint", VehicleShape.Skateboard, Mint),
        new("skateboard_nova", VehicleShape.HoverBoard, Nova),
        new("skateboard_gold", VehicleShape.HoverBoard, Gold),

        new("scooter_blaze", VehicleShape.Scooter, Blaze),
        new("scooter_volt", VehicleShape.Scooter, Volt),
        new("scooter_mint", VehicleShape.Scooter, Mint),
        new("scooter_rush", VehicleShape.Scooter, Rush),
        new("scooter_iron", VehicleShape.Scooter, Iron),
        new("scooter_gold", VehicleShape.Scooter, Gold),

        new("wing_blaze", VehicleShape.Wing, Blaze),
        new("wing_volt", VehicleShape.Wing, Volt),
        new("wing_iron", VehicleShape.Wing, Iron),
        new("wing_nova", VehicleShape.Wing, Nova),
        new("wing_gold", VehicleShape.Wing, Gold),
    ];

    /// <summary>
    /// Compares ids exactly, case included; an unknown or null id throws instead of giving a
    /// default look.
    /// </summary>
    public static VehicleLook Of(string id) =>
        Array.Find(All, look => look.Id == id) ?? throw new ArgumentException($"No vehicle looks like '{id}'.", nameof(id));
}
