using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.Localization;

/// <summary>Writes a localized string into the text beside it, and again in each language that is chosen.</summary>
[Companion(typeof(RichText))]
public sealed class LocalizedText : Component
{
    [Authored] LocalizedString stringReference;
    RichText text = null!;

    public LocalizedString StringReference
    {
        get => stringReference;
        set
        {
            stringReference = value;
            if (IsActiveAndEnabled)
                Refresh();
        }
    }

    protected override void OnCreate() => text = GetComponent<RichText>()!;

    protected override void OnEnable()
    {
        Strings.Changed += Refresh;
        Refresh();
    }

    protected override void OnDisable() => Strings.Changed -= Refresh;

    void Refresh() => text.Text = stringReference.ToString();
}
