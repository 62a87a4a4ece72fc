using Dova.Engine;
using Vell;

namespace Panto;

/// <summary>A request to show a view.</summary>
public interface IViewShowSettings
{
    /// <summary>The type that the view is registered under.</summary>
    Type ViewType { get; }
    IViewModel? ViewModel { get; }

    /// <summary>In place of the view's own; null leaves it that.</summary>
    ITransition? ShowTransition { get; }

    /// <summary>For a view that makes way, where the layer has one.</summary>
    ITransition? HideTransition { get; }
}

/// <summary>A request to hide a view.</summary>
public interface IViewHideSettings
{
    /// <summary>The type that the view is registered under.</summary>
    Type ViewType { get; }

    /// <summary>In place of the view's own; null leaves it that.</summary>
    ITransition? HideTransition { get; }

    /// <summary>For a view that comes next, where the layer has one.</summary>
    ITransition? ShowTransition { get; }
}

/// <summary>Holds one view of each type and passes requests on to them.</summary>
public abstract class Layer<TView, TShowSettings, THideSettings> : Component
    where TView : IView where TShowSettings : IViewShowSettings where THideSettings : IViewHideSettings
{
    protected readonly Dictionary<Type, TView> registeredViews = [];
    protected UIFrame uiFrame = null!;

    /// <summary>Tells it the frame that it belongs to.</summary>
    public virtual void Initialize(UIFrame uiFrame) => this.uiFrame = uiFrame;

    /// <summary>Passes the request to the view of its type; logs an error when there is none.</summary>
    public Task ShowView(TShowSettings settings)
    {
        if (registeredViews.TryGetValue(settings.ViewType, out var view))
            return ShowView(view, settings);
        Log.Error($"View with type {settings.ViewType.FullName} not registered to this layer!", this);
        return Task.CompletedTask;
    }

    /// <summary>Passes the request to the view of its type; logs an error when there is none.</summary>
    public Task HideView(THideSettings settings)
    {
        if (registeredViews.TryGetValue(settings.ViewType, out var view))
            return HideView(view, settings);
        Log.Error($"Could not hide view of type {settings.ViewType.FullName} as it is not registered to this layer!", this);
        return Task.CompletedTask;
    }

    /// <summary>Ends when all its views have gone.</summary>
    public virtual Task HideAll() => Task.WhenAll([.. registeredViews.Values.Select(view => view.Hide())]);

    /// <summary>Puts a view where this layer keeps it.</summary>
    public virtual void ReparentView(IView view, Transform viewTransform) => viewTransform.Owner.SetParent(Owner, keepWorldPose: false);

    /// <summary>For the frame, through which the game registers its views.</summary>
    public void RegisterView(TView view)
    {
        if (registeredViews.ContainsKey(view.GetType()))
            Log.Error($"View {view} already registered for type {view.GetType()}", this);
        else
            ProcessViewRegister(view);
    }

    /// <summary>For the frame; a destroyed view leaves by itself.</summary>
    public void UnregisterView(TView view)
    {
        if (registeredViews.ContainsKey(view.GetType()))
            ProcessViewUnregister(view);
        else
            Log.Error($"View {view} not registered for type {view.GetType()}", this);
    }

    /// <summary>Whether it holds a view of exactly that type.</summary>
    public bool IsViewRegistered<T>() => registeredViews.ContainsKey(typeof(T));

    protected abstract Task ShowView(TView view, TShowSettings settings);

    protected abstract Task HideView(TView view, THideSettings settings);

    protected virtual void ProcessViewRegister(TView view)
    {
        registeredViews.Add(view.GetType(), view);
        view.ViewDestroyed += OnViewDestroyed;
    }

    protected virtual void ProcessViewUnregister(TView view)
    {
        view.ViewDestroyed -= OnViewDestroyed;
        registeredViews.Remove(view.GetType());
    }

    void OnViewDestroyed(IView view)
    {
        if (registeredViews.ContainsKey(view.GetType()))
            UnregisterView((TView)view);
    }
}
