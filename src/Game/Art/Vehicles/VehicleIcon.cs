/*
 * Draws the picture of one skin by painting its livery afresh and rendering the baked mesh of its
 * shape from an angle chosen for that shape. Parts names the mesh and livery it is made from.
 */
using Dova.Art.Liveries;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;
using SkiaSharp;

namespace Dova.Art.Vehicles;

/// <summary>A small picture of a vehicle in its livery.</summary>
public sealed record VehicleIcon(string Id) : IconRecipe($"vehicles/icons/{Id}")
{
    VehicleLook Look => VehicleLook.Of(Id);

    protected override IEnumerable<BakeRecipe> Parts => [new VehicleMesh(Look.Shape), new LiverySheet(Look.Team)];

    protected override SKBitmap Draw()
    {
        var look = Look;
        using var sheet = new SheetPainter(look.Team, 2 * Pixels).Paint();
        // Boards are tipped to show the deck's graphic; shapes without a case of their own share
        // the last view.
        var camera = look.Shape switch
        {
            VehicleShape.Skateboard or VehicleShape.HoverBoard => Rotations.Euler(38, -108, -22),
            VehicleShape.Wing => Rotations.Euler(-28, 14, -20),
            _ => Rotations.Euler(12, -122, 0),
        };
        // Level 0 is the mesh shown nearest to the eye.
        return MeshPicture.Draw([BakedArt.Load(new VehicleMesh(look.Shape))[0]], camera, Pixels, sheet);
    }
}
