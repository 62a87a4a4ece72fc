using Dova.Engine;
using Dova.Engine.Interface;
using Vell.Utils;

namespace Panto;

/// <summary>Where a widget is between coming and going.</summary>
public enum WidgetState : byte { None, Showing, Idle, Hiding, Closed }

/// <summary>A piece of interface that is shown and hidden by transitions.</summary>
[Companion(typeof(RectTransform))]
public abstract class Widget : Component, ITransitionable
{
    /// <summary>Raised after the events of the same names.</summary>
    public WidgetEvents transitionEvents = new();
    [Authored] ComponentTransition? showTransition;
    [Authored] ComponentTransition? hideTransition;

    readonly TransitionHandler transitionHandler = new();
    bool isInitialized;

    public event TransitionableEventHandler? Showing;
    public event TransitionableEventHandler? Shown;
    public event TransitionableEventHandler? Hiding;
    public event TransitionableEventHandler? Hidden;

    public bool IsVisible { get; private set; }

    /// <summary>None until it is first used.</summary>
    public WidgetState State { get; private set; }

    /// <summary>On its way in or out.</summary>
    public bool IsPlayingAnimation => State is WidgetState.Showing or WidgetState.Hiding;

    /// <summary>Without one it comes at once.</summary>
    public ComponentTransition? ShowTransition
    {
        get => showTransition;
        set => showTransition = value;
    }

    /// <summary>Without one it goes at once.</summary>
    public ComponentTransition? HideTransition
    {
        get => hideTransition;
        set => hideTransition = value;
    }

    public ITransition? GetShowTransition(TransitionData? transitionData) => Choose(showTransition, transitionData);

    public ITransition? GetHideTransition(TransitionData? transitionData) => Choose(hideTransition, transitionData);

    /// <summary>Ends when the widget has come in; at once when it is there already.</summary>
    public virtual async Task Show(ITransition? overrideTransition = null)
    {
        EnsureInitialState();
        if (IsVisible)
            return;
        EndTransition();
        State = WidgetState.Showing;
        OnShowing();
        IsVisible = true;
        if (await Play(transitionHandler.Show(Transform, overrideTransition ?? showTransition.OrNull())))
            EndTransition();
    }

    /// <summary>Ends when the widget has gone and its object is switched off; at once when it wasn't there.</summary>
    public virtual async Task Hide(ITransition? overrideTransition = null)
    {
        EnsureInitialState();
        if (!IsVisible)
            return;
        EndTransition();
        State = WidgetState.Hiding;
        OnHiding();
        IsVisible = false;
        if (await Play(transitionHandler.Hide(Transform, overrideTransition ?? hideTransition.OrNull())))
            EndTransition();
    }

    /// <summary>Shows it without waiting; a fault goes to the log.</summary>
    public void ShowWidget() => Show().RunAndForget();

    /// <summary>Hides it without waiting; a fault goes to the log.</summary>
    public void HideWidget() => Hide().RunAndForget();

    protected override void OnCreate() => EnsureInitialState();

    protected void EnsureInitialState()
    {
        if (isInitialized)
            return;
        isInitialized = true;
        Initialize();
    }

    /// <summary>Once, before the widget is first used, be its object active or not.</summary>
    protected virtual void Initialize()
    {
        IsVisible = Owner.ActiveSelf;
        State = IsVisible ? WidgetState.Idle : WidgetState.Closed;
    }

    protected virtual void OnShowing()
    {
        Showing?.Invoke(this);
        transitionEvents.OnShowing.Invoke();
    }

    protected virtual void OnShown()
    {
        Shown?.Invoke(this);
        transitionEvents.OnShown.Invoke();
    }

    protected virtual void OnHiding()
    {
        Hiding?.Invoke(this);
        transitionEvents.OnHiding.Invoke();
    }

    protected virtual void OnHidden()
    {
        Hidden?.Invoke(this);
        transitionEvents.OnHidden.Invoke();
    }

    static ITransition? Choose(ComponentTransition? transition, TransitionData? transitionData) =>
        transition.OrNull() is TransitionPicker picker ? picker.SelectTransition(transitionData) : transition.OrNull();

    /// <summary>
    /// Every begun show and hide is reported as ended, in order: one that a newer change cuts short ends right before that begins.
    /// </summary>
    void EndTransition()
    {
        if (State == WidgetState.Showing)
        {
            State = WidgetState.Idle;
            OnShown();
        }
        else if (State == WidgetState.Hiding)
        {
            State = WidgetState.Closed;
            OnHidden();
        }
    }

    async Task<bool> Play(Task<bool> run)
    {
        try
        {
            return await run;
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
            return true;
        }
    }
}
