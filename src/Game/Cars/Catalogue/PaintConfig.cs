using Dova.Art.Liveries;
using Dova.Art.Vehicles;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Rendering;

namespace Dova.Vehicles;

/// <summary>One coat for all of a vehicle.</summary>
public sealed class PaintConfig : CustomizationItemConfig
{
    public Sprite? Icon;

    /// <summary>No screen shows it yet, and nothing is painted with it: the coat has its own colours.</summary>
    public Color ColorSwatch;

    public Material Material => VehicleArt.Paint(Coat.Of(Id));
}
