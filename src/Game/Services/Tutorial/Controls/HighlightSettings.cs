using Dova.Tutorial.UI;

namespace Dova.Tutorial.Controls;

public sealed class HighlightSettings
{
    public PointerAlignment PointerAlignment = PointerAlignment.Bottom;
    public bool ShowPointer = true;

    /// <summary>The pointer aims at the control's edge instead of its middle.</summary>
    public bool UsePointerRectOffset;
}
