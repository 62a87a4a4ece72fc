using Dova.Engine;

namespace Brimlo.Internal;

/// <summary>Brings what the native side reports on its own threads to the main thread, once a frame and in order.</summary>
public sealed class ZBMainThreadDispatcher : Component
{
    const string Tag = "[ZBMainThreadDispatcher]";

    static readonly Lock QueueLock = new();
    static readonly Queue<Action> Queue = new();
    static ZBMainThreadDispatcher? instance;
    static int mainThreadId;

    readonly List<Action> localQueue = [];

    static ZBMainThreadDispatcher() => App.Resetting += () =>
    {
        ZalboBridge.Instance.Close(); // or a late report would reach the next run
        lock (QueueLock)
            Queue.Clear();
        instance = null;
        mainThreadId = 0;
    };

    /// <summary>Whether the caller is on the thread that runs the frames.</summary>
    public static bool IsMainThread => Environment.CurrentManagedThreadId == mainThreadId;

    /// <summary>Runs the action at once on the main thread, else in its next frame.</summary>
    public static void Post(Action? action)
    {
        if (action == null)
            return;
        if (IsMainThread)
        {
            Initialize();
            action();
            return;
        }
        lock (QueueLock)
            Queue.Enqueue(action);
    }

    /// <summary>Runs the function on the main thread and waits for its result.</summary>
    public static T Send<T>(Func<T> function)
    {
        if (IsMainThread)
        {
            Initialize();
            return function();
        }
        if (instance == null)
            throw new InvalidOperationException(
                $"{Tag} Send called before dispatcher initialization. Current thread: {Environment.CurrentManagedThreadId}");

        var result = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(() =>
        {
            try
            {
                result.SetResult(function());
            }
            catch (Exception e)
            {
                result.SetException(e);
            }
        });
        return result.Task.GetAwaiter().GetResult();
    }

    protected override void OnCreate()
    {
        if (instance != null && instance != this)
        {
            Log.Warning($"{Tag} Duplicate instance destroyed. Existing instance: {instance.Id}, duplicate: {Id}");
            Owner.Destroy();
            return;
        }
        instance = this;
        mainThreadId = Environment.CurrentManagedThreadId;
        Scenes.Persist(Owner);
    }

    protected override void OnUpdate()
    {
        localQueue.Clear();
        lock (QueueLock)
            while (Queue.TryDequeue(out var action))
                localQueue.Add(action);
        foreach (var action in localQueue)
            try
            {
                action();
            }
            catch (Exception e)
            {
                Log.Error($"{Tag} Action error: {e.Message}, stacktrace: {e.StackTrace}");
            }
    }

    protected override void OnDestroy()
    {
        if (instance == this)
            instance = null;
    }

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Initialize()
    {
        if (mainThreadId == 0)
            mainThreadId = Environment.CurrentManagedThreadId;
        if (instance == null)
            new SceneObject("[ZalboMainThreadDispatcher]").AddComponent<ZBMainThreadDispatcher>();
    }
}
