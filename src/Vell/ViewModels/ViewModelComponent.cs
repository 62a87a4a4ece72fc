using Dova.Engine;
using Vell.Pooling;

namespace Vell;

/// <summary>Holds the view model of a view and keeps it enabled while the view is active.</summary>
public abstract class ViewModelComponent<T> : Component, IViewModelProvider<T> where T : class, IViewModel
{
    static int drawnIds;

    /// <summary>The type of view model that the view is made for.</summary>
    [TypeConstraint(typeof(IViewModel), true)] public SerializableType expectedType = new();

    /// <summary>Tells the view-model components of one hierarchy apart; drawn when empty or taken.</summary>
    [DisableAtRuntime] public string id = "";

    readonly Dictionary<string, object> properties = [];

    /// <summary>A list, as the many bindings of a view come and go in races, and a plain event would be copied for each.</summary>
    readonly List<ViewModelChangeEventHandler<T>> changeHandlers = [];
    T? viewModel;
    int writes;
    bool isShowing; // whether the view model has been enabled by this component and must hear of its end

    /// <summary>After another view model was stored and enabled.</summary>
    public event ViewModelChangeEventHandler<T>? ViewModelChanged
    {
        add
        {
            if (value != null)
                changeHandlers.Add(value);
        }
        remove
        {
            if (value != null && changeHandlers.LastIndexOf(value) is >= 0 and var at)
                changeHandlers.RemoveAt(at);
        }
    }

    /// <summary>The short name that it is registered under in the tree.</summary>
    public new string Id => id;

    /// <summary>What templates are chosen and checked by; null when none is declared.</summary>
    public virtual Type? ExpectedType => expectedType.Type;

    /// <summary>Writing another one lets go of the last, and all bindings on this component bind again.</summary>
    public T? ViewModel
    {
        get => viewModel;
        set
        {
            var mine = ++writes;
            if (value == viewModel)
            {
                if (value is { IsEnabled: false } && IsActiveAndEnabled)
                    Show();
                return;
            }
            var last = viewModel;
            Hide();
            // As it went, the last one has put another in its place, which came later than this.
            if (writes != mine)
                return;
            viewModel = value;
            properties.Clear();
            if (IsActiveAndEnabled)
                Show();
            OnViewModelChanged(last, value);
        }
    }

    public override string ToString() => $"{base.ToString()} {id}";

    /// <summary>The value of a public property of the view model, read once for each view model; null when there is none.</summary>
    internal object? GetProperty(string name)
    {
        if (viewModel == null)
            return null;
        if (properties.TryGetValue(name, out var known))
            return known;
        // Read by reflection, each property would have code compiled for it: in sum that held up the frame in which a screen opens.
        var value = BindingUtils.FindProperty(viewModel.GetType(), name) is { PropertyType.IsValueType: false } property
            ? property.GetMethod!.CreateDelegate<Func<object?>>(viewModel)()
            : null;
        if (value != null)
            properties.Add(name, value);
        return value;
    }

    protected override void OnCreate() => EnsureId();

    protected override void OnEnable() => Show();

    protected override void OnDisable() => Hide();

    protected override void OnValidate() => EnsureId();

    protected virtual void OnViewModelChanged(T? lastViewModel, T? newViewModel)
    {
        // Handlers may come and go meanwhile.
        using var handlers = PooledList<ViewModelChangeEventHandler<T>>.Get();
        handlers.AddRange(changeHandlers);
        foreach (var handler in handlers)
            handler(this, lastViewModel, newViewModel);
    }

    void Show()
    {
        isShowing = viewModel != null;
        viewModel?.Enable();
    }

    void Hide()
    {
        if (!isShowing)
            return;
        isShowing = false;
        viewModel?.Disable();
    }

    void EnsureId()
    {
        // Drawn in turn and not at random: a clash would be an error in the log of one run in a hundred.
        while (id.Length == 0 || !IsAvailable(id))
            id = (++drawnIds & 0xffff).ToString("x4");
    }

    bool IsAvailable(string candidate)
    {
        using var others = PooledList<ViewModelComponent>.Get();
        Owner.GetComponentsInChildren(others, includeInactive: true);
        for (var above = Owner.Parent; above != null; above = above.Parent)
            if (above.IsActive)
                above.GetComponents(others);
        foreach (var other in others)
        {
            if (ReferenceEquals(other, this) || other.Id != candidate)
                continue;
            Log.Error($"Id \"{candidate}\" already taken by {other.Owner.Name}", this);
            return false;
        }
        return true;
    }
}

/// <summary>The view-model component that bindings name or find as their container.</summary>
public class ViewModelComponent : ViewModelComponent<IViewModel>;
