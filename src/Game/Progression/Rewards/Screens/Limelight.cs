using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Tools.GradientTool;
using Dova.UI.Motion;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI.Rewards;

/// <summary>Where something that the player has won is celebrated: the whole screen, with rays and confetti.</summary>
public static class Limelight
{
    public static readonly Color Violet = Color.Rgb(0x43209C);

    static readonly TextStyle TitleStyle = Letters.Headline.Shaded(Tone.Of(0xFFF0A0, 0xFFAE1F)).Outlined(8, 7);

    /// <summary>Makes the view a pop-up, so that the screen beneath goes on. What follows in brackets stands in a column.</summary>
    public static Element Stage<T>(Model<T> model, Color color, float gap = Gap.Wide) where T : class, IViewModel, new()
    {
        var window = model.Component.GetComponent<Window<T>>()!;
        (window.IsPopup, window.CloseOnShadowClick) = (true, false);
        return Group("Limelight")
        [
            Group("Backdrop").Fill().With<RawImage>(image => (image.Texture, image.RaycastTarget) = (RewardBackdrop.Of(color).Paint(), true)),
            Rays.Of(Palette.Cyan.WithAlpha(0.4f), 1500).At(Anchor.Center),
            Confetti.Falling()
        ].Into(Column(gap).At(Anchor.Center, 0, -30).GrowsWithScreen(0.9f));
    }

    public static Element Title(Words title) => Text(title, TitleStyle).PopsUp();
}
