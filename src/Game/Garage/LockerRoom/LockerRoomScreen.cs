using Panto;
using Vell;

namespace Dova.UI;

/// <summary>Where the player dresses his rider. It has no template while there is nothing to wear.</summary>
public sealed class LockerRoomScreen : Window<LockerRoomScreenViewModel>;

public sealed class LockerRoomScreenViewModel : ViewModel;
