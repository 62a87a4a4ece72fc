namespace Dova.Quests;

/// <summary>The source of the events of one type of quest.</summary>
public interface IQuestTracker
{
    /// <summary>With the quantity to add.</summary>
    event Action<int>? EventFired;

    /// <summary>A run of events was broken.</summary>
    event Action? Reset;

    QuestType Type { get; }
}

public abstract class BaseQuestTracker(QuestType type) : IQuestTracker
{
    public event Action<int>? EventFired;
    public event Action? Reset;

    public QuestType Type => type;

    public void FireEvent(int quantity = 1) => EventFired?.Invoke(quantity);

    public void FireReset() => Reset?.Invoke();
}
