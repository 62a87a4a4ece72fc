using Dova.Engine;

namespace Panto;

/// <summary>Shows panels side by side, each at the depth of its priority.</summary>
public sealed class PanelLayer : Layer<IPanel, PanelShowSettings, PanelHideSettings>
{
    readonly Dictionary<Type, PanelStateEntry> visiblePanels = [];

    /// <summary>Where the panels of a priority lie; those of others lie in this layer itself.</summary>
    public Dictionary<PanelPriority, SceneObject> priorityLayers = [];

    public override void ReparentView(IView view, Transform viewTransform)
    {
        if (view is IPanel panel)
            ReparentToParaLayer(panel.Priority, viewTransform);
        else
            base.ReparentView(view, viewTransform);
    }

    /// <summary>False also for a type that isn't registered.</summary>
    public bool IsPanelVisible<T>() => registeredViews.TryGetValue(typeof(T), out var panel) && panel.IsVisible;

    /// <summary>The panels that were shown and not hidden one by one since.</summary>
    public PanelLayerState GetCurrentState() => new([.. visiblePanels.Values]);

    /// <summary>Shows those panels and hides all others, at once.</summary>
    public void SetState(PanelLayerState state)
    {
        visiblePanels.Clear();
        foreach (var entry in state.VisiblePanels)
        {
            visiblePanels[entry.Panel.GetType()] = entry;
            entry.Panel.SetViewModel(entry.Settings.ViewModel);
        }
        foreach (var (type, panel) in registeredViews)
            if (visiblePanels.ContainsKey(type))
            {
                panel.Show(Transition.Null);
            }
            else
            {
                panel.Hide(Transition.Null);
                panel.SetViewModel(null);
            }
    }

    protected override Task ShowView(IPanel panel, PanelShowSettings settings)
    {
        visiblePanels[panel.GetType()] = new PanelStateEntry(panel, settings);
        ReparentToParaLayer(settings.Priority ?? panel.Priority, ((Component)panel).Transform);
        panel.SetViewModel(settings.ViewModel);
        return panel.Show(settings.ShowTransition);
    }

    protected override async Task HideView(IPanel panel, PanelHideSettings settings)
    {
        visiblePanels.Remove(panel.GetType());
        await panel.Hide(settings.HideTransition);
        panel.SetViewModel(null);
    }

    void ReparentToParaLayer(PanelPriority priority, Transform panelTransform) =>
        panelTransform.Owner.SetParent(priorityLayers.GetValueOrDefault(priority, Owner), keepWorldPose: false);
}

/// <summary>A visible panel and the request that showed it.</summary>
public sealed record PanelStateEntry(IPanel Panel, PanelShowSettings Settings);

/// <summary>The panels that were visible at one moment.</summary>
public sealed record PanelLayerState(IReadOnlyList<PanelStateEntry> VisiblePanels);
