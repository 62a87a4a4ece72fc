using Dova.Commands;
using Dova.Engine.Injection;
using Dova.UI;
using Dova.UI.Commands;
using Panto;
using Vell;

namespace Dova.Challenge;

public sealed class ChallengesScreenViewModel : ViewModel, ITickable
{
    [Inject] readonly ChallengesDataManager dataManager = null!;
    [Inject] readonly ChallengeSystem challengeSystem = null!;
    [Inject] readonly ChallengeItemViewModelFactory factory = null!;
    [Inject] readonly CommandsFactory commands = null!;

    public ObservableCollection<ChallengeItemViewModel> AvailableChallenges { get; } = [];
    public ObservableCollection<ChallengeItemViewModel> CompletedChallenges { get; } = [];
    public ObservableVariable<bool> IsAnyChallengeAvailable { get; } = new();
    public ObservableVariable<bool> IsAnyChallengeCompleted { get; } = new();

    /// <summary>False after a challenge, when the screen comes by itself.</summary>
    public ObservableVariable<bool> IsAskedFor { get; } = new();
    public ObservableCommand Close { get; } = new();

    public void Tick()
    {
        if (IsEnabled)
            for (var i = 0; i < AvailableChallenges.Count; i++)
                AvailableChallenges[i].Tick();
    }

    protected override void OnEnable()
    {
        challengeSystem.UpdateChallengesExpiration();
        Mirror();
        dataManager.AvailableChallenges.Changed += Mirror;
        dataManager.CompletedChallenges.Changed += Mirror;
        Close.ExecuteRequested += Leave;
        dataManager.IsNew.Value = false;
    }

    protected override void OnDisable()
    {
        dataManager.AvailableChallenges.Changed -= Mirror;
        dataManager.CompletedChallenges.Changed -= Mirror;
        Close.ExecuteRequested -= Leave;
    }

    void Leave() => commands.Create<LeaveScreenCommand>().Execute();

    void Mirror()
    {
        AvailableChallenges.Set(dataManager.AvailableChallenges.Select(factory.Create));
        CompletedChallenges.Set(dataManager.CompletedChallenges.Select(factory.Create));
        IsAnyChallengeAvailable.Value = AvailableChallenges.Count > 0;
        IsAnyChallengeCompleted.Value = CompletedChallenges.Count > 0;
    }
}

public sealed class OpenChallengesScreenCommand : ICommand
{
    [Inject] readonly UIFrame uiFrame = null!;
    [Inject] readonly IViewFactory viewFactory = null!;
    [Inject] readonly ChallengesScreenViewModel viewModel = null!;

    bool isAskedFor = true;

    /// <summary>The player hasn't asked for it.</summary>
    public OpenChallengesScreenCommand ByItself()
    {
        isAskedFor = false;
        return this;
    }

    public void Execute()
    {
        viewModel.IsAskedFor.Value = isAskedFor;
        uiFrame.ShowWindow<ChallengesScreen>(viewFactory, viewModel).Execute();
    }
}
