using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Panto;

namespace Dova.UI;

/// <summary>For a challenge that wants a window of its own at its end. It looks like any finish.</summary>
public sealed class ChallengeFinishScreen : Window<FinishScreenViewModel>, ICountersWindow
{
    public Counters? WantedCounters => Counters.Coins | Counters.Gems | Counters.Stars;

    [ViewTemplate]
    static Element Build() => FinishScreen.Layout<ChallengeFinishScreen>();

    [ViewSample]
    static FinishScreenViewModel Victory(IResolver services) => FinishScreen.Sample(services, 0, isChallenge: true);
}
