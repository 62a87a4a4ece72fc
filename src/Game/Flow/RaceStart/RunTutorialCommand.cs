using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;

namespace Dova.Tutorial;

/// <summary>Runs the tutorials that are due, and ends when none runs any more.</summary>
public sealed class RunTutorialCommand : IAsyncCommand
{
    [Inject] readonly TutorialController tutorialController = null!;

    public async Task ExecuteAsync()
    {
        tutorialController.ActivateNextTutorial();
        await Wait.Until(() => !tutorialController.IsActive);
    }
}
