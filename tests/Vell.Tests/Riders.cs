/*
 * Supplies view models for tests that need observable members of many kinds. RiderViewModel holds
 * them, BossViewModel stands in where a derived type must be accepted, and GuestViewModel is
 * unrelated to both, so a check for riders must refuse it.
 */
namespace Vell.Tests;

enum Rank : byte { Rookie, Pro }

/// <summary>A view model with something of every kind.</summary>
class RiderViewModel : ViewModel
{
    public ObservableVariable<string> Name { get; } = new();
    public ObservableVariable<int> Place { get; } = new();
    public ObservableVariable<float> Speed { get; } = new(1);
    /// <summary>
    /// The property Rank hides the enum of that name inside this class, so the value needs the
    /// Tests prefix.
    /// </summary>
    public ObservableVariable<Rank> Rank { get; } = new(Tests.Rank.Pro);
    public ObservableVariable<RiderViewModel?> Rival { get; } = new();
    public ObservableCollection<int> Laps { get; } = [];
    public ObservableCollection<RiderViewModel> Team { get; } = [];
    public ObservableCommand Greet { get; } = new();
    public ObservableCommand<int> Bet { get; } = new();
    public ObservableCommand<string> Rename { get; } = new();
    public ObservableEvent Crashed { get; } = new();
    public ObservableEvent<int> Scored { get; } = new();
    public ObservableVariable<int>? Missing => null;
    public string Plain => "";
}

sealed class BossViewModel : RiderViewModel;

sealed class GuestViewModel : ViewModel
{
    public ObservableVariable<string> Name { get; } = new("guest");
}
