using Dova.Commands;
using Dova.Common;
using Dova.Common.TimeSpanExtensions;
using Dova.Engine.Tasks;
using Vell;

namespace Dova.Offers;

/// <summary>The tile of a bundle, with its countdown. To show it starts the time limit.</summary>
public sealed class BundleOfferWidgetViewModel(BundleOfferDataManager offer, CommandsFactory commands)
    : OfferWidgetViewModel(offer.Look, offer.CreateShowCommand(commands))
{
    CancellationTokenSource? activityCts;

    /// <summary>Seconds left.</summary>
    public ObservableVariable<float> Timer { get; } = new(0);

    protected override void OnEnable()
    {
        base.OnEnable();
        activityCts = new();
        offer.ActivateOfferTimer();
        CalendarWait.EachFrame(() => Timer.Value = CalendarWait.SecondsUntil(offer.ExpireTimestamp), activityCts.Token).Forget(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        activityCts.SafeCancelAndDispose();
    }
}
