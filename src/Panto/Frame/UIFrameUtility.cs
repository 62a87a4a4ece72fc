/*
 * Assembles the object tree that a UIFrame expects and returns it switched on. The root stays
 * inactive while the canvas, the layers and the pop-up shadow are created and joined, because the
 * frame searches for its layers when it is created. That search also puts the interaction tracker
 * on the canvas, where the blocker added here can find it.
 */
using Dova.Engine;
using Dova.Engine.Interface;

namespace Panto;

/// <summary>Builds the usual frame: a canvas with a layer for each depth.</summary>
public static class UIFrameUtility
{
    const float ShadowOpacity = 0.7f;

    /// <summary>A new frame, ready for its views.</summary>
    public static UIFrame CreateDefaultUIFrame()
    {
        // Switched on when all is in place, so that the frame finds its layers.
        var root = new SceneObject("UI Frame", active: false);
        var frame = root.AddComponent<UIFrame>();
        var canvas = Elements.Root("Main Canvas", order: 1).With<InteractionBlocker>();
        canvas.Object.SetParent(root, keepWorldPose: false);

        // The entries are evaluated from top to bottom. PriorityLayer writes into panels, so the
        // Panel Layer, which sets that variable, must stay ahead of the priority layers.
        _ = canvas
        [
            Elements.Group("Panel Layer").With<PanelLayer>().Get(out PanelLayer panels),
            Elements.Group("Window Layer").With<WindowLayer>().Get(out WindowLayer windows),
            PriorityLayer(PanelPriority.Prioritary, "Priority Panel Layer"),
            Elements.Group("Priority Window Layer").With<WindowParaLayer>().Get(out WindowParaLayer popups),
            PriorityLayer(PanelPriority.Overlay, "Overlay Panel Layer"),
            PriorityLayer(PanelPriority.Tutorial, "Tutorial Panel Layer"),
            PriorityLayer(PanelPriority.Blocker, "Blocker Panel Layer")
        ];
        windows.SetPriorityLayer(popups);
        popups.SetBackgroundWidget(CreateShadow(popups));
        root.SetActive(true);
        return frame;

        // Creates an empty group and enters its object under the priority, which ties the panel
        // layer to sheets that are its siblings, not its children.
        Element PriorityLayer(PanelPriority priority, string name)
        {
            var sheet = Elements.Group(name);
            panels.priorityLayers.Add(priority, sheet.Object);
            return sheet;
        }
    }

    static Widget CreateShadow(WindowParaLayer popups)
    {
        var shadow = Elements.Block(Color.Black.WithAlpha(ShadowOpacity)).Named("Background Widget").Hidden();
        var fadeIn = shadow.Object.AddComponent<FadeCanvasGroupTransition>(fade => fade.fadeType = FadeCanvasGroupTransition.FadeType.In);
        var fadeOut = shadow.Object.AddComponent<FadeCanvasGroupTransition>(fade => fade.fadeType = FadeCanvasGroupTransition.FadeType.Out);
        // As a raycast target the shadow takes the pointer itself, so what lies behind it doesn't.
        shadow.With<Image>(image => image.RaycastTarget = true);
        shadow.Object.SetParent(popups.Owner, keepWorldPose: false);
        // Comes last because the widget needs both fades, which share this object and differ only
        // in their type.
        return shadow.Object.AddComponent<PopupShadow>(widget => (widget.ShowTransition, widget.HideTransition) = (fadeIn, fadeOut));
    }
}

/// <summary>Dims what lies behind the foremost pop-up.</summary>
public sealed class PopupShadow : Widget;
