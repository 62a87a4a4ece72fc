using Dova.Engine;
using Vell;
using Vell.Collections;

namespace Panto;

/// <summary>A transition that chooses another for each run and plays it in its own place.</summary>
public abstract class TransitionPicker : ComponentTransition
{
    public abstract ComponentTransition? DefaultTransition { get; set; }

    /// <summary>Chooses for the coming run; gives the transition that the caller is to play.</summary>
    public abstract ITransition SelectTransition(TransitionData? transitionData);
}

/// <summary>Chooses by the window on the other side of the change.</summary>
public sealed class WindowTransitionPicker : TransitionPicker
{
    [Authored] ComponentTransition? defaultTransition;
    public List<TransitionEntry> transitions = [];
    ComponentTransition? selectedTransition;

    /// <summary>Played when no entry matches.</summary>
    public override ComponentTransition? DefaultTransition
    {
        get => defaultTransition;
        set => defaultTransition = value;
    }

    ComponentTransition? Current => selectedTransition.OrNull() ?? defaultTransition.OrNull();

    public override ITransition SelectTransition(TransitionData? transitionData)
    {
        if (transitionData is WindowTransitionData data)
            selectedTransition = data.TargetWindow?.GetType() is { } window
                ? transitions.Find(entry => entry.window.Type == window)?.transition
                : null;
        return this;
    }

    internal override void Overtake()
    {
        // The choice may be that of the next run already.
        defaultTransition?.Overtake();
        transitions.ForEach(entry => entry.transition?.Overtake());
    }

    protected override void PrepareInternal(Transform target) => Current?.Prepare(target);

    protected override Task AnimateInternal(Transform target) => Current?.Animate(target) ?? Task.CompletedTask;

    protected override void CleanupInternal(Transform target) => Current?.Cleanup(target);

    public sealed class TransitionEntry
    {
        public SerializableType window = new();
        public ComponentTransition? transition;
    }
}

/// <summary>A table of transitions by name.</summary>
public sealed class TransitionPickerOptions : Component
{
    public SerializableDictionary<string, ComponentTransition> options = new();

    public bool TryGetTransition(string key, out ComponentTransition? transition) => options.TryGetValue(key, out transition);
}

/// <summary>Furnishes a widget with transitions that stand elsewhere in its template.</summary>
public sealed class TransitionFeeder : Component
{
    public Widget? target;
    public ComponentTransition? showTransition;
    public ComponentTransition? hideTransition;

    protected override void OnCreate()
    {
        target = target.OrNull() ?? GetComponent<Widget>();
        if (target == null)
        {
            Log.Error("A Widget is required to feed the transitions.", this);
            return;
        }
        target.ShowTransition = showTransition;
        target.HideTransition = hideTransition;
    }
}
