using Vell;

namespace Dova.UI;

/// <summary>Keeps one of its buttons selected.</summary>
public sealed class SelectableButtonsViewModelsGroup<T> where T : SelectableButtonViewModel<T>
{
    readonly List<T> group = [];

    public IReadOnlyList<T> Group => group;
    public ObservableVariable<T> Selected { get; } = new();

    /// <summary>-1 for none. Tells of every selection, also of the same button again.</summary>
    public ObservableVariable<int> SelectedIndex { get; } = new(-1);

    public void Add(T button)
    {
        if (!group.Contains(button))
            group.Add(button);
    }

    public void Remove(T button) => group.Remove(button);

    /// <summary>A button of another group leaves none selected.</summary>
    public void Select(T? button)
    {
        SelectedIndex.SetValueWithoutNotification(-1);
        for (var i = 0; i < group.Count; i++)
            if (group[i] == button)
                SelectedIndex.SetValueWithoutNotification(i);
            else
                group[i].IsSelected.Value = false;
        SelectedIndex.OnChanged();
        if (group.ElementAtOrDefault(SelectedIndex.Value) is not { } selected)
        {
            Selected.Clear();
            return;
        }
        selected.IsSelected.Value = true;
        Selected.Value = selected;
    }

    /// <summary>The nearest that there is.</summary>
    public void Select(int index)
    {
        if (group.Count > 0)
            Select(group[Math.Clamp(index, 0, group.Count - 1)]);
    }
}
