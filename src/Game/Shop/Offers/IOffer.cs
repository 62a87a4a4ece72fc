using Dova.Commands;
using Dova.Localization;
using Dova.UI.Style;

namespace Dova.Offers;

/// <summary>
/// An offer with a tile on the start screen, which also comes up by itself. Tiles and turns follow the order in which offers were added
/// to the game's scope.
/// </summary>
public interface IOffer
{
    OfferLook Look { get; }

    bool IsAvailable { get; }

    /// <summary>Whether it comes up as soon as it is due, and takes no turn.</summary>
    bool IsUrgent => false;

    IOfferPresenter CreatePresenter(CommandsFactory commands);

    IShowOfferCommand CreateShowCommand(CommandsFactory commands);

    OfferWidgetViewModel CreateWidget(CommandsFactory commands) => new(Look, CreateShowCommand(commands));
}

/// <param name="Name">For logs and scripts.</param>
/// <param name="Icon">A file of the folder "ui/icons".</param>
/// <param name="Caption">None when the tile shows how much time is left.</param>
public sealed record OfferLook(string Name, string Icon, Tone Fill, LocalizedString Caption = default);
