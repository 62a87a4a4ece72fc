using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tasks;
using Vell;

namespace Dova.UI.Components;

/// <summary>Lies at a fixed point over a list and selects the item that is scrolled under it. The items are those of its enabling.</summary>
public sealed class ScrollViewModelOverlapSelector : Component
{
    public ScrollRect scrollRect = null!;
    public bool setFirstAsDefault;

    readonly OrderedDictionary<IViewModel, RectTransform> selectableItems = [];
    IViewModel? current;

    public event Action<object?>? ElementSelected;

    protected override void OnEnable()
    {
        scrollRect.OnValueChanged.Raised += HandleScrollChange;
        UpdateItemsAsync().Forget(this);
    }

    protected override void OnDisable() => scrollRect.OnValueChanged.Raised -= HandleScrollChange;

    async Task UpdateItemsAsync()
    {
        selectableItems.Clear();
        UpdateCurrentItem(null);
        // Before the items are taken: a list that opens with it may be bound after it.
        await Wait.EndOfWork(DestroyToken);
        foreach (var child in scrollRect.Content!.Owner.Children)
            if (child.GetComponent<ViewModelComponent>()?.ViewModel is { } item)
                selectableItems.TryAdd(item, child.Transform.Rectangle!);
        HandleScrollChange(default);
        if (setFirstAsDefault && current == null)
            UpdateCurrentItem(selectableItems.Keys.FirstOrDefault());
    }

    void HandleScrollChange(Vector2 position)
    {
        foreach (var (item, area) in selectableItems)
            if (area.IsAlive() && area.ContainsScreenPoint(Transform.Position.AsVector2()))
            {
                UpdateCurrentItem(item);
                return;
            }
    }

    void UpdateCurrentItem(IViewModel? viewModel)
    {
        if (current == viewModel)
            return;
        current = viewModel;
        ElementSelected?.Invoke(viewModel);
    }
}

/// <summary>Executes a command with each selection, none included.</summary>
public sealed class ScrollViewModelOverlapSelectorBinder : ComponentBinder
{
    public BindingInfo overlapItemChanged = BindingInfo.Command<object>();
    public ScrollViewModelOverlapSelector? selector;

    protected override void OnCreate()
    {
        base.OnCreate();
        selector ??= GetComponent<ScrollViewModelOverlapSelector>()!;
        RegisterCommand<object?>(overlapItemChanged).AddExecuteTrigger(execute => selector.ElementSelected += execute);
    }
}
