using Dova.Engine.Canvas2D;
using Dova.Localization;
using Vell;

namespace Dova.UI.Rewards;

/// <summary>A reward on the screen. Whoever shows it grants it first, and then prepares and plays its animation.</summary>
public class RewardContentViewModel : ViewModel
{
    public RewardContentViewModel() : this("reward.gift", Sprite.Load("ui/icons/gift")) { }

    protected RewardContentViewModel(LocalizedString name, Sprite? icon)
    {
        Name.Value = name;
        if (icon != null)
            Icon.Value = icon;
    }

    public ObservableVariable<LocalizedString> Name { get; } = new();

    public ObservableVariable<Sprite> Icon { get; } = new();

    public virtual void PrepareGrantingAnimation() { }

    public virtual Task PlayGrantingAnimation(CancellationToken token) => Task.CompletedTask;
}
