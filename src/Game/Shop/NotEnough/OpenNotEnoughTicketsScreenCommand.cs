/*
 * Names the screen and view model that the inherited command opens.
 */
namespace Dova.UI.Commands;

public sealed class OpenNotEnoughTicketsScreenCommand : OpenScreenCommand<NotEnoughTicketsScreen, NotEnoughTicketsScreenViewModel>;
