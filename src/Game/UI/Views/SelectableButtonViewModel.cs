using Vell;

namespace Dova.UI;

/// <summary>A button of a group in which one is the chosen one: a tab, an item of a list.</summary>
public abstract class SelectableButtonViewModel<T> : ViewModel where T : SelectableButtonViewModel<T>
{
    readonly SelectableButtonsViewModelsGroup<T> group;

    protected SelectableButtonViewModel(SelectableButtonsViewModelsGroup<T> group)
    {
        this.group = group;
        group.Add((T)this);
    }

    public ObservableVariable<bool> IsSelected { get; } = new();
    public ObservableCommand Click { get; } = new();

    protected override void OnEnable() => Click.ExecuteRequested += HandleClickCommand;

    protected override void OnDisable() => Click.ExecuteRequested -= HandleClickCommand;

    protected virtual void HandleClickCommand() => group.Select((T)this);
}
