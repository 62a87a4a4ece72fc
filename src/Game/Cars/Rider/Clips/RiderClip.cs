using Dova.Animation;
using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.CharacterMeta;

/// <summary>Makes clips of postures, for any animator that has a <see cref="RiderSeat"/> somewhere below it.</summary>
public static class RiderClip
{
    /// <summary>Runs smoothly through the postures, at their seconds, and stays at the last.</summary>
    public static AnimationClip Of(string name, float length, params (float Time, Posture Posture)[] keys)
    {
        var clip = new AnimationClip(name, length);
        foreach (var (node, channel, value) in PostureNodes.Channels)
            clip.Tracks.Add(new AnimationTrack
            {
                Path = PostureNodes.PathOf(node),
                Channel = channel,
                X = Curve(keys, posture => value(posture).X),
                Y = Curve(keys, posture => value(posture).Y),
                Z = Curve(keys, posture => value(posture).Z),
            });
        return clip;
    }

    /// <summary>Goes through the postures at an even pace and back to the first, for ever.</summary>
    public static AnimationClip Loop(string name, float length, params Posture[] postures)
    {
        var count = postures.Length;
        // One key beyond either end gives the seam the same slope on both sides.
        var clip = Of(name, length, [.. Enumerable.Range(-1, count + 3).Select(i => (i * length / count, postures[(i + count) % count]))]);
        clip.IsLooping = true;
        return clip;
    }

    /// <summary>Level at the ends, and wherever a value turns or rests: a hand that holds on must not swing off its grip.</summary>
    static AnimationCurve Curve((float Time, Posture Posture)[] keys, Func<Posture, float> part)
    {
        var values = Array.ConvertAll(keys, key => part(key.Posture));
        if (values.All(value => value == values[0]))
            return AnimationCurve.Constant(values[0]);
        // Each posture is sampled for every part of the body, most of which rest through several: those keys say nothing.
        return new AnimationCurve(CurveSimplification.OptimizeCurveByCurvatureThreshold(
            [.. keys.Select((key, i) => new Keyframe(key.Time, values[i], SlopeAt(i), SlopeAt(i)))], 0));

        float SlopeAt(int i)
        {
            if (i == 0 || i == keys.Length - 1)
                return 0;
            var before = (values[i] - values[i - 1]) / (keys[i].Time - keys[i - 1].Time);
            var after = (values[i + 1] - values[i]) / (keys[i + 1].Time - keys[i].Time);
            return before * after > 0 ? 2 * before * after / (before + after) : 0;
        }
    }
}
