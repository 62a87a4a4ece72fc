/*
 * Lays out the payment window and connects it to a checkout. Build makes the elements against a
 * model that has no values yet; Open then creates the view model, has it injected and puts it in
 * place, which brings the bindings to life. The view model decides when to close and does so
 * through the Close it was given.
 */
using Brimlo.Native;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.UI.Motion;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Store;

/// <summary>Stands where a shop's payment sheet would: the goods, their price, and the player's yes or no.</summary>
public sealed class PracticeTill : Component
{
    /// <summary>
    /// Shared by the row of buttons and the verdict, so the text asks for the same width as the
    /// buttons it replaces.
    /// </summary>
    const float TextWidth = 840;

    [Inject] readonly IResolver resolver = null!;

    /// <summary>
    /// An empty Verdict shows cancel and buy; once it is set, the explanation and a single button
    /// take their place. That button runs Cancel as well, since the way out is the same.
    /// </summary>
    internal static SceneObject Build()
    {
        var root = Root("Practice till", PracticeCounter.SortOrder).With<PracticeTill>().Of<PracticeTillViewModel>(out var till);
        return root
        [
            Block(Palette.Well.WithAlpha(0.78f)).With<Image>(shade => shade.RaycastTarget = true),
            Column(Gap.Normal, Anchor.Top, new Edges(84, 52)).Named("Window").At(Anchor.Center).On(PlateStyle.PopUp).PopsUp(from: 0.8f)
            [
                Text("till.title", Letters.Title),
                Row(0, Anchor.Center, new Edges(36, 10)).On(new PlateStyle(Tones.Mint) { Depth = Depth.Flat })
                    [Text("till.label", Letters.Label.In(Palette.Navy))],
                Row(Gap.Normal, Anchor.Center).Named("Goods").Lists(till, m => m.Goods, Line),
                Text(till.Get(m => m.Price).Money(), Letters.Headline.In(Palette.Yellow)),
                Row(Gap.Normal, Anchor.Center).Wants(TextWidth).When(till, m => m.Verdict.Value.IsEmpty)
                [
                    Button("common.cancel", ButtonColors.Neutral).Clicks(till, m => m.Cancel).IsWayOut().IsMain(),
                    Button("till.buy", ButtonColors.Primary).Clicks(till, m => m.Buy).IsCostly()
                ],
                Column(Gap.Normal).When(till, m => !m.Verdict.Value.IsEmpty)
                [
                    Paragraph(till.Get(m => m.Verdict), Anchor.Top).Wants(TextWidth),
                    Button("common.ok", ButtonColors.Neutral).Clicks(till, m => m.Cancel).IsWayOut().IsMain()
                ]
            ]
        ];
    }

    public void Open(Checkout checkout)
    {
        var till = new PracticeTillViewModel(checkout, Close);
        // Injection calls ListGoods, so the goods are listed before the window gets the view
        // model.
        resolver.Inject(till);
        GetComponent<ViewModelComponent>()!.ViewModel = till;
    }

    /// <summary>
    /// The least width keeps a line with a short caption, such as a small number, from shrinking to
    /// its text.
    /// </summary>
    static Element Line(Model<PracticeTillViewModel.Line> line) => Column(0, Anchor.Center, new Edges(Gap.Normal, Gap.Small))
        .On(PlateStyle.Glass with { Slant = Metrics.TallSlant }).With<LayoutElement>(wish => wish.MinWidth = 220)
        [Icon(line.Get(m => m.Icon), 130), Text(line.Get(m => m.Caption), Letters.Label)];

    /// <summary>
    /// Handed to the view model, which calls it after a paid purchase and after Cancel.
    /// </summary>
    void Close()
    {
        Owner.SetActive(false);
        Owner.Destroy();
    }
}
