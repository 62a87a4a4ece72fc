/*
 * Ties a sealed window type to its view model, adding no behaviour.
 */
using Panto;

namespace Dova.UI;

public sealed class NotEnoughStarsScreen : Window<NotEnoughStarsScreenViewModel>;
