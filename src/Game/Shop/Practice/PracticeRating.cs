/*
 * Shows a window with a row of stars and a button to put the rating off. Each of these merely
 * destroys the window, so the number of stars chosen is neither kept nor passed on.
 */
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.UI.Style;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Store;

/// <summary>Stands where a store's request for a rating would. Any answer closes it.</summary>
public sealed class PracticeRating : Component
{
    const int Stars = 5;

    /// <summary>
    /// The component is fetched before the brackets are evaluated, as the controls inside need it
    /// for their clicks. The shade takes raycasts to keep touches from what lies beneath.
    /// </summary>
    internal static SceneObject Build() => Root("Practice rating", PracticeCounter.SortOrder)
        .With<InputMute>().With<PracticeRating>().Get(out PracticeRating rating)
    [
        Block(Palette.Well.WithAlpha(0.78f)).With<Image>(shade => shade.RaycastTarget = true),
        Column(Gap.Normal, Anchor.Top, new Edges(84, 52)).Named("Window").At(Anchor.Center).On(PlateStyle.PopUp)
        [
            Text("rating.title", Letters.Title),
            Row(Gap.Small, Anchor.Center)[[.. Enumerable.Range(1, Stars).Select(stars => Closes(Icon("star", 130).Named($"{stars} stars"), rating))]],
            Paragraph("rating.practice", Anchor.Top).Wants(760),
            Closes(Button("rating.later", ButtonColors.Neutral), rating).IsWayOut().IsMain()
        ]
    ];

    static Element Closes(Element control, PracticeRating rating) =>
        control.Sounds().With<Button>(button => button.OnClick.Add(rating, dialog => dialog.Owner.Destroy()));
}
