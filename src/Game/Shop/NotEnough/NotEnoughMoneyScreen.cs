using Panto;

namespace Dova.UI;

public sealed class NotEnoughMoneyScreen : Window<NotEnoughMoneyScreenViewModel>;
