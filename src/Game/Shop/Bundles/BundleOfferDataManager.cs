using Dova.Commands;
using Dova.Common.TimeSpanExtensions;
using Dova.Customization;
using Dova.Engine;
using Dova.GameContent;
using Dova.Persistence;
using Dova.Restrictions;

namespace Dova.Offers;

public interface IBundleOfferAvailable
{
    /// <summary>Whether its time is up or not.</summary>
    bool IsBundleAvailable { get; }

    bool IsExpired { get; }
}

public interface IBundleOfferContent
{
    bool CheckContentInOffer(IGameContent content);

    bool CheckWardrobeItemInOffer(WardrobeItemConfig item);
}

/// <summary>Whether a bundle is unseen, running, expired or bought. The earliest date stands for a time that isn't set.</summary>
public abstract class BundleOfferDataManager(BundleOfferConfig config, RestrictionsProcessor restrictions)
    : IOffer, IBundleOfferAvailable, IBundleOfferContent, ISavable
{
    public BundleOfferConfig Config => config;

    public OfferLook Look => config.Look;

    public DateTime ExpireTimestamp { get => field = CalendarWait.Within(config.Duration, field); set; }

    /// <summary>The earliest moment at which it may show itself again.</summary>
    public DateTime CooldownTimestamp { get => field = CalendarWait.Within(config.Cooldown, field); set; }

    public bool IsPurchased { get; set; }

    public bool IsAvailable => IsBundleAvailable && !IsExpired;

    public bool IsBundleAvailable => !IsPurchased && restrictions.IsPassed(config.Restrictions);

    public bool IsExpired => ExpireTimestamp != DateTime.MinValue && ExpireTimestamp < Time.LocalNow;

    public abstract IOfferPresenter CreatePresenter(CommandsFactory commands);

    public abstract IShowOfferCommand CreateShowCommand(CommandsFactory commands);

    public OfferWidgetViewModel CreateWidget(CommandsFactory commands) => new BundleOfferWidgetViewModel(this, commands);

    /// <summary>The time limit starts once.</summary>
    public void ActivateOfferTimer()
    {
        if (ExpireTimestamp == DateTime.MinValue)
            ExpireTimestamp = Time.LocalNow + config.Duration;
    }

    public bool CheckContentInOffer(IGameContent content) => config.OfferItemDef.ExtraRewards.Any(extra => ReferenceEquals(extra, content));

    public bool CheckWardrobeItemInOffer(WardrobeItemConfig item) =>
        config.OfferItemDef.ExtraRewards.OfType<WardrobeItemContent>().Any(extra => extra.Config?.Id == item.Id);

    public void Load(SaveData saveData)
    {
        var saved = RecordIn(ref saveData);
        (ExpireTimestamp, CooldownTimestamp, IsPurchased) = (saved.ExpireTimestamp, saved.CooldownTimestamp, saved.IsPurchased);
    }

    public void Save(ref SaveData saveData) => RecordIn(ref saveData) =
        new() { ExpireTimestamp = ExpireTimestamp, CooldownTimestamp = CooldownTimestamp, IsPurchased = IsPurchased };

    /// <summary>Its own field of the save.</summary>
    protected abstract ref BundleOfferSaveData RecordIn(ref SaveData saveData);
}

/// <summary>A bundle with the commands that show it.</summary>
public abstract class BundleOfferDataManager<TPresenter, TShow>(BundleOfferConfig config, RestrictionsProcessor restrictions)
    : BundleOfferDataManager(config, restrictions)
    where TPresenter : TryShowOfferCommand, new() where TShow : IShowOfferCommand, new()
{
    public override IOfferPresenter CreatePresenter(CommandsFactory commands) => commands.Create<TPresenter>();

    public override IShowOfferCommand CreateShowCommand(CommandsFactory commands) => commands.Create<TShow>();
}
