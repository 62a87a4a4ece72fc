/*
 * Checks that a view model counts its users: OnEnable runs when the first arrives and OnDisable
 * when the last leaves, whatever calls lie between. Recorder collects the hooks as letters.
 */
namespace Vell.Tests.ViewModels;

public sealed class ViewModelTests
{
    /// <summary>+ enables, - disables; the hooks that ran are E and D.</summary>
    [Theory]
    [InlineData("++-", "E", true)]
    [InlineData("++--", "ED", false)]
    [InlineData("-+", "E", true)]
    [InlineData("+---+", "EDE", true)]
    public void Works_while_at_least_one_view_shows_it(string calls, string hooks, bool isEnabled)
    {
        var viewModel = new Recorder();
        // The count must not fall below zero. In "+---+" the two surplus calls are dropped, so the
        // last + enables again and the hooks read EDE.
        foreach (var call in calls)
            if (call == '+')
                viewModel.Enable();
            else
                viewModel.Disable();
        Assert.Equal((hooks, isEnabled), (viewModel.Hooks, viewModel.IsEnabled));
    }

    sealed class Recorder : ViewModel
    {
        public string Hooks { get; private set; } = "";

        protected override void OnEnable() => Hooks += "E";

        protected override void OnDisable() => Hooks += "D";
    }
}
