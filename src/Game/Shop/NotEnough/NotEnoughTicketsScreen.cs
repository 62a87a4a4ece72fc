using Panto;
using Vell;

namespace Dova.UI;

/// <summary>Tells the player that he lacks tickets. It has no template while nothing costs any.</summary>
public sealed class NotEnoughTicketsScreen : Window<NotEnoughTicketsScreenViewModel>;

public sealed class NotEnoughTicketsScreenViewModel : ViewModel;
