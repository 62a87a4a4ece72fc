namespace Dova.Engine.Interface;

/// <summary>Fades, locks or opens to the pointer everything on and below its element at once.</summary>
[Companion(typeof(RectTransform))]
public sealed class CanvasGroup : Component
{
    [Authored] bool interactable = true;

    /// <summary>Multiplies the opacity of all below it.</summary>
    public float Alpha = 1;

    /// <summary>Off, the pointer passes through all below it.</summary>
    public bool BlocksRaycasts = true;

    /// <summary>The groups above don't count for it.</summary>
    public bool IgnoreParentGroups;

    /// <summary>Off, the controls below it are locked.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value)
                return;
            interactable = value;
            Selectable.RefreshAll();
        }
    }

    /// <summary>Whether the groups on and above an element let it react.</summary>
    public static bool IsInteractable(RectTransform element)
    {
        for (var at = element; at != null; at = at.Parent)
            if (at.Group is { } group)
            {
                if (!group.Interactable)
                    return false;
                if (group.IgnoreParentGroups)
                    return true;
            }
        return true;
    }

    protected internal override void OnEnable()
    {
        Transform.Rectangle!.Group = this;
        if (!interactable)
            Selectable.RefreshAll();
    }

    protected internal override void OnDisable()
    {
        if (Transform.Rectangle is { } element && element.Group == this)
            element.Group = null;
        if (!interactable)
            Selectable.RefreshAll();
    }
}
