namespace Brimlo.Native;

/// <summary>An advert that covers the screen until somebody closes it. Only the first close counts.</summary>
public sealed class Advert(bool isRewarded, string place, Action<bool> closed)
{
    Action<bool>? closed = closed;

    public bool IsRewarded => isRewarded;

    public string Place => place;

    /// <param name="isWatched">Whether it ran to its end, which earns the reward.</param>
    public void Close(bool isWatched) => Interlocked.Exchange(ref closed, null)?.Invoke(isWatched);
}
