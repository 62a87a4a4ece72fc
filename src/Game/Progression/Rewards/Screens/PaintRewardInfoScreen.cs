/*
 * Shows a paint's icon and name in a pop-up. Initialize keeps the paint and returns the command
 * itself; on execution, WritePayload copies both values to the view model, whose base class
 * handles closing.
 */
using Dova.Commands;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.UI.Commands;
using Dova.UI.Style;
using Dova.Vehicles;
using Panto;
using static Dova.UI.Style.Kit;

namespace Dova.UI.Rewards;

public sealed class PaintRewardInfoScreen : Window<PaintRewardInfoScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<PaintRewardInfoScreen, PaintRewardInfoScreenViewModel>(out var paint)
    [
        PopUp(paint, "reward.paint-title", m => m.Close, width: 760)
            [Icon(paint.Get(m => m.Icon), 280), Text(paint.Get(m => m.Name), Letters.Title)]
    ];

    /// <summary>
    /// Fills both values with fixed ones, so the sample needs no paint from the catalogue.
    /// </summary>
    [ViewSample]
    static void OfAnyPaint(PaintRewardInfoScreenViewModel paint) =>
        (paint.Icon.Value, paint.Name.Value) = (Sprite.Load("ui/icons/glyph-paint"), "reward.gift");
}

public sealed class OpenPaintRewardInfoScreen : OpenScreenCommand<PaintRewardInfoScreen, PaintRewardInfoScreenViewModel>
{
    /// <summary>
    /// Null until Initialize is called, which therefore has to come before execution.
    /// </summary>
    PaintConfig paint = null!;

    public ICommand Initialize(PaintConfig config)
    {
        paint = config;
        return this;
    }

    protected override void WritePayload(PaintRewardInfoScreenViewModel viewModel) =>
        (viewModel.Icon.Value, viewModel.Name.Value) = (paint.Icon, paint.Name);
}
