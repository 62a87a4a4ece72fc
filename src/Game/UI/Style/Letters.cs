using Dova.Engine.Canvas2D;

namespace Dova.UI.Style;

/// <summary>The sizes of letters. Nothing is smaller than a caption.</summary>
public static class Letters
{
    public static readonly TextStyle Caption = new(28) { Tracking = 0.02f, Color = Palette.QuietText };
    public static readonly TextStyle Body = new(32) { Tracking = 0.01f };

    /// <summary>Whole sentences.</summary>
    public static readonly TextStyle Reading = new(32) { Font = Font.Text };
    public static readonly TextStyle Label = new(38) { Tracking = 0.01f };
    public static readonly TextStyle Value = new(46);
    public static readonly TextStyle Title = new(60);
    public static readonly TextStyle Headline = new(88);

    /// <summary>The place number.</summary>
    public static readonly TextStyle Hero = new(190);
}
