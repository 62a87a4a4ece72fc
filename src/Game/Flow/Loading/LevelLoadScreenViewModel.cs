/*
 * Keeps a shuffled copy of the tips and moves on by one whenever it is enabled.
 */
using Dova.Localization;
using Vell;

namespace Dova.UI;

public sealed class LevelLoadScreenViewModel : ViewModel
{
    LocalizedString[] shuffledTips = [];
    int nextTipIndex;

    /// <summary>No value while there are no tips.</summary>
    public ObservableVariable<LocalizedString> Tip { get; } = new();

    public ObservableVariable<float> Progress { get; } = new(0);

    public void InitializeTips(LocalizedString[] tips)
    {
        // Shuffle works in place; the copy leaves the caller's array in its order.
        shuffledTips = [.. tips];
        Random.Shared.Shuffle(shuffledTips);
    }

    /// <summary>Each tip comes once before one is repeated.</summary>
    public void ShowNextTip()
    {
        if (shuffledTips.Length == 0)
            return;
        // The index outlives a new list, which may be shorter: 5 with 3 tips shows 5 % 3 = 2.
        Tip.Value = shuffledTips[nextTipIndex % shuffledTips.Length];
        nextTipIndex = (nextTipIndex + 1) % shuffledTips.Length;
    }

    protected override void OnEnable() => ShowNextTip();
}
