using Dova.Engine.Injection;
using Vell;

namespace Dova.Challenge;

/// <summary>The badge on the menu's challenge tab.</summary>
public sealed class ChallengesScreenAlertsDispatcher(ChallengesDataManager dataManager) : IInitializable, IDisposable
{
    public ObservableVariable<bool> IsChallengesAlertActive { get; } = new(false);

    public void Initialize()
    {
        dataManager.IsNew.Changed += Show;
        Show(dataManager.IsNew.Value);
    }

    public void Dispose() => dataManager.IsNew.Changed -= Show;

    void Show(bool isNew) => IsChallengesAlertActive.Value = isNew;
}
