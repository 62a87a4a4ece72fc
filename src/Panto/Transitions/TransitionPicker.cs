using Dova.Engine;
using Vell;
using Vell.Collections;

namespace Panto;

/// <summary>A transition that chooses another for each run and plays it in its own place.</summary>
public abstract class TransitionPicker : ComponentTransition
{
    /// <summary>Played when nothing else is chosen.</summary>
    public abstract ComponentTransition? DefaultTransition { get; set; }

    /// <summary>Chooses for the coming run; gives the transition that the caller is to play.</summary>
    public abstract ITransition SelectTransition(TransitionData? transitionData);
}

/// <summary>Chooses by the window on the other side of the change.</summary>
public sealed class WindowTransitionPicker : TransitionPicker
{
    [Authored] ComponentTransition? defaultTransition;

    /// <summary>The first entry of the other window's exact type is played.</summary>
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

    /// <summary>The transition for changes from or to one window.</summary>
    public sealed class TransitionEntry
    {
        /// <summary>The window on the other side.</summary>
        public SerializableType window = new();

        /// <summary>What is played then.</summary>
        public ComponentTransition? transition;
    }
}

/// <summary>A table of transitions by name.</summary>
public sealed class TransitionPickerOptions : Component
{
    /// <summary>The transitions by their names.</summary>
    public SerializableDictionary<string, ComponentTransition> options = new();

    /// <summary>False when there is none of that name.</summary>
    public bool TryGetTransition(string key, out ComponentTransition? transition) => options.TryGetValue(key, out transition);
}

/// <summary>Furnishes a widget with transitions that stand elsewhere in its template.</summary>
public sealed class TransitionFeeder : Component
{
    /// <summary>The widget beside it when left out.</summary>
    public Widget? target;

    /// <summary>Left out, the widget comes at once.</summary>
    public ComponentTransition? showTransition;

    /// <summary>Left out, the widget goes at once.</summary>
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
