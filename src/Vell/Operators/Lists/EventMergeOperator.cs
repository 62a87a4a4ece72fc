namespace Vell;

/// <summary>Raises one event whenever any of several is raised.</summary>
public sealed class EventMergeOperator : Operator
{
    /// <summary>The inputs; events without a value.</summary>
    public BindingInfoList events = new(typeof(IObservableEvent));

    readonly ObservableEvent exposedEvent = new();

    protected override Type GetInjectionType() => typeof(EventViewModel);

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (var info in events.BindingInfos)
            RegisterEvent(info).OnRaised(exposedEvent.Raise);
        ViewModel = new EventViewModel(exposedEvent);
    }
}
