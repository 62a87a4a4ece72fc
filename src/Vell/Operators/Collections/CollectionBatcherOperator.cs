using Dova.Engine;

namespace Vell;

/// <summary>
/// Repeats the changes of a collection one after another instead of all at once: what arrives together forms a batch, and a batch is
/// played at a pace. Real time counts, so slow motion changes nothing.
/// </summary>
public abstract class CollectionBatcherOperator<T> : Operator
{
    /// <summary>For how many seconds after the first change others join its batch.</summary>
    public ConstantBindingInfo<float> batchThreshold = new();

    /// <summary>Seconds between two changes of a batch; 0 plays it at once.</summary>
    public ConstantBindingInfo<float> timeBetweenItems = new();

    readonly List<ActionBatch> batches = [];
    readonly ObservableCollection<T> exposedCollection = [];
    VariableBinding<float> batchThresholdBinding = null!;
    VariableBinding<float> timeBetweenItemsBinding = null!;

    protected abstract BindingInfo Collection { get; }

    protected override Type GetInjectionType() => typeof(OperatorCollectionViewModel<T>);

    protected override void OnCreate()
    {
        base.OnCreate();
        ViewModel = new OperatorCollectionViewModel<T>(exposedCollection);
        // Bound in this order, the timing is known when the first items arrive.
        batchThresholdBinding = RegisterVariable<float>(batchThreshold).GetBinding();
        timeBetweenItemsBinding = RegisterVariable<float>(timeBetweenItems).GetBinding();
        CollectionChange<T>.Follow(RegisterCollection<T>(Collection).GetBinding().Property, ProcessAction);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // One of them may be playing right now: somebody who heard of its change has disabled the operator.
        foreach (var batch in batches)
            batch.Drop();
        batches.Clear();
        exposedCollection.Clear();
    }

    protected override void OnUpdate()
    {
        if (batches.Count == 0)
            return;
        var batch = batches[0];
        batch.Play(exposedCollection);
        if (batch.IsDone)
            batches.Remove(batch);
    }

    void ProcessAction(CollectionChange<T> action)
    {
        if (batches.Count == 0 || Time.RealNow - batches[^1].InitialBuildingTime >= batchThresholdBinding.Property.Value)
            batches.Add(new ActionBatch(timeBetweenItemsBinding.Property.Value));
        batches[^1].Add(action);
    }

    sealed class ActionBatch(float timeBetweenActions)
    {
        readonly Queue<CollectionChange<T>> actions = [];
        double? initialExecutionTime;
        int processedCount;

        public double InitialBuildingTime { get; } = Time.RealNow;

        public bool IsDone => actions.Count == 0;

        public void Add(CollectionChange<T> action) => actions.Enqueue(action);

        public void Drop() => actions.Clear();

        public void Play(ObservableCollection<T> target)
        {
            initialExecutionTime ??= Time.RealNow;
            var elapsed = Time.RealNow - initialExecutionTime.Value;
            while (!IsDone && (timeBetweenActions <= 0 || processedCount <= elapsed / timeBetweenActions))
            {
                processedCount++;
                actions.Dequeue().ApplyTo(target);
            }
        }
    }
}

/// <summary>Plays the changes of a collection of anything.</summary>
public sealed class ObjectCollectionBatcherOperator : CollectionBatcherOperator<object>
{
    /// <summary>The collection whose changes are played.</summary>
    public BindingInfo collection = BindingInfo.Collection<object>();

    protected override BindingInfo Collection => collection;
}
