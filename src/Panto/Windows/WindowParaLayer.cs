using Dova.Engine;
using Dova.Engine.Interface;
using Vell.Utils;

namespace Panto;

/// <summary>Holds the pop-ups, with a shadow behind the foremost.</summary>
public sealed class WindowParaLayer : Component
{
    readonly List<SceneObject> containedViews = [];

    /// <summary>The shadow; without one the pop-ups stand alone.</summary>
    [Authored] Widget? backgroundWidget;

    /// <summary>Somebody touched the shadow.</summary>
    internal event Action? BackgroundClicked;

    bool ShouldBeVisible
    {
        get
        {
            foreach (var view in containedViews)
                if (view is { ActiveSelf: true } && view.IsAlive())
                    return view.GetComponent<ITransitionable>()?.IsVisible ?? true;
            return false;
        }
    }

    /// <summary>Takes in the object of a pop-up.</summary>
    public void AddView(Transform viewTransform)
    {
        viewTransform.Owner.SetParent(Owner, keepWorldPose: false);
        containedViews.Add(viewTransform.Owner);
    }

    /// <summary>Lays the shadow over the pop-ups that are here; the one that opens next comes in front of it.</summary>
    public void ShowBackground()
    {
        if (!backgroundWidget.IsAlive())
            return;
        backgroundWidget.Owner.SiblingIndex = int.MaxValue;
        backgroundWidget.ShowWidget();
    }

    /// <summary>Lets the shadow fade, without waiting for it.</summary>
    public void HideBackground() => backgroundWidget.OrNull()?.HideWidget();

    /// <summary>Shows or hides the shadow as the pop-ups need it.</summary>
    public void RefreshBackground()
    {
        if (backgroundWidget.OrNull()?.IsVisible == ShouldBeVisible)
            return;
        if (ShouldBeVisible)
            ShowBackground();
        else
            HideBackground();
    }

    protected override void OnCreate() => SetUpBackground();

    internal void SetBackgroundWidget(Widget? widget)
    {
        backgroundWidget = widget;
        SetUpBackground();
    }

    void SetUpBackground()
    {
        if (!backgroundWidget.IsAlive())
            return;
        var touch = backgroundWidget.GetOrAddComponent<ShadowTouch>();
        touch.Clicked -= OnBackgroundClicked;
        touch.Clicked += OnBackgroundClicked;
    }

    void OnBackgroundClicked() => BackgroundClicked?.Invoke();
}

/// <summary>Hears touches without being a control: the keyboard must not select a shadow.</summary>
sealed class ShadowTouch : Component, IPointerClick
{
    public event Action? Clicked;

    public void OnPointerClick(PointerEvent e) => Clicked?.Invoke();
}
