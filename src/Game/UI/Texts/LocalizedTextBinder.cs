using Dova.Engine;
using Vell;

namespace Dova.Localization;

/// <summary>Chooses what a localized text says: by a whole reference, or by a key alone, which keeps the arguments.</summary>
[Companion(typeof(LocalizedText))]
public sealed class LocalizedTextBinder : ComponentBinder
{
    public BindingInfo localizedString = BindingInfo.Variable<LocalizedString>();
    public BindingInfo entryKey = BindingInfo.Variable<string>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var text = GetComponent<LocalizedText>()!;
        RegisterVariable<LocalizedString>(localizedString).OnChanged(value => text.StringReference = value);
        RegisterVariable<string?>(entryKey).OnChanged(key => text.StringReference = new(key, text.StringReference.Arguments));
    }
}
