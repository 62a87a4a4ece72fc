using Panto;
using Vell;

namespace Dova.UI;

/// <summary>Tells the player that he lacks stars. It has no template while nothing costs any.</summary>
public sealed class NotEnoughStarsScreen : Window<NotEnoughStarsScreenViewModel>;

public sealed class NotEnoughStarsScreenViewModel : ViewModel;
