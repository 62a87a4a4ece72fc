namespace Dova.Engine.Tweening;

/// <summary>
/// Plays tweens after and beside each other, as one: <c>new Sequence().Append(rise).Join(fade).AppendInterval(1).Append(fall).Play()</c>.
/// Each starts from the value that it finds when its turn comes.
/// </summary>
public sealed class Sequence
{
    readonly List<(float Start, Tween Tween)> parts = [];
    float lastStart;
    float length;
    float reached = -1;

    /// <summary>Adds a tween after all the others. The sequence drives it from now on.</summary>
    public Sequence Append(Tween tween)
    {
        lastStart = length;
        return Join(tween);
    }

    /// <summary>Adds a tween that starts with the one appended last.</summary>
    public Sequence Join(Tween tween)
    {
        if (float.IsInfinity(tween.Length))
            throw new ArgumentException("A tween that goes on for ever can't be part of a sequence.", nameof(tween));
        parts.Add((lastStart, tween.Pause()));
        length = Math.Max(length, lastStart + tween.Length);
        return this;
    }

    /// <summary>Adds a pause.</summary>
    public Sequence AppendInterval(float seconds) => Append(new Tween(seconds, () => { }, _ => { }));

    /// <summary>Adds a call.</summary>
    public Sequence AppendCallback(Action call) => Append(new Tween(0, () => { }, _ => { }).OnComplete(call));

    /// <summary>Starts it; gives the tween by which the whole is looped, killed and waited for.</summary>
    public Tween Play() => new Tween(length, () => { }, part => Go(part * length)).SetEase(Ease.Linear);

    void Go(float time)
    {
        if (time < reached)
        {
            // The last first, so that what several of them move ends where the first began.
            for (var i = parts.Count - 1; i >= 0; i--)
                parts[i].Tween.Rewind();
            reached = -1;
        }
        foreach (var (start, tween) in parts)
            if (time >= start && reached < start + tween.Length)
                tween.Seek(time >= start + tween.Length ? tween.Length : time - start);
        reached = time;
    }
}
