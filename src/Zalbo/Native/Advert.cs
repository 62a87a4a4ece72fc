namespace Brimlo.Native;

/// <summary>An advert that covers the screen until somebody closes it. Only the first close counts.</summary>
public sealed class Advert(bool isRewarded, string place, Action<bool> closed)
{
    Action<bool>? closed = closed;

    /// <summary>Whether watching it to its end earns something.</summary>
    public bool IsRewarded => isRewarded;

    /// <summary>The placement that the game asked for.</summary>
    public string Place => place;

    /// <param name="isWatched">Whether it ran to its end, which earns the reward.</param>
    public void Close(bool isWatched) => Interlocked.Exchange(ref closed, null)?.Invoke(isWatched);
}
