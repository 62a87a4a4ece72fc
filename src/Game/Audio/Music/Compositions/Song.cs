using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static System.MathF;

namespace Dova.Music.Compositions;

/// <summary>How a part sits in the mix. Levels are LUFS and decibels relative to the part.</summary>
public sealed record Place(float Loudness, float Pan = 0)
{
    public float Room { get; init; } = -16;
    public float Echo { get; init; } = -60;
    /// <summary>How far the part steps back for every stroke of the bass drum, in decibels.</summary>
    public float Pump { get; init; }
    /// <summary>Everything below is taken away, in hertz.</summary>
    public float Floor { get; init; } = 30;
}

/// <summary>Parts in layers that run in step; their sum is the finished piece.</summary>
public sealed class Song(string name, float tempo, int bars, float swing = 0, bool loops = true)
{
    const float Tail = 5;

    static readonly Room Studio = new(1.5f, 5500, 0.018f, 0, 0);

    readonly List<(string Layer, Instrument Instrument, Phrase Phrase, Place Place)> parts = [];
    readonly float sixteenth = 15 / tempo;

    public string Name => name;
    public int Length => Frames(bars * 16 * sixteenth);
    public Phrase? Pulse { get; set; }

    public Song Play(string layer, Instrument instrument, Phrase phrase, Place place)
    {
        parts.Add((layer, instrument, phrase, place));
        return this;
    }

    /// <summary>Performs it: one part of the recording for each layer.</summary>
    public RecordedPart[] Record()
    {
        RecordedPart[] layers = [.. parts.Select((part, index) => (part.Layer, Index: index))
            .GroupBy(part => part.Layer, part => part.Index)
            .Select(layer => new RecordedPart(layer.Key, Combine([.. layer]), loops) { Length = Length })];
        Wave[] waves = [.. layers.Select(layer => layer.Wave)];
        if (loops)
            foreach (var wave in waves)
                wave.Wrap(Length);

        var change = RecordingFile.Loudness - Loudness.Integrated(waves);
        foreach (var wave in waves)
            wave.Louder(change);
        new Limiter(-1.7f).Render(waves);
        return layers;
    }

    Wave Perform(int index)
    {
        var (_, instrument, phrase, place) = parts[index];
        var chance = new Noise((uint)index + 100);
        var track = new Wave(Length + Frames(Tail));
        var takes = new Dictionary<(float Pitch, float Length, int Force, int Take), Wave>();
        foreach (var note in phrase.Notes)
        {
            var accent = note.Start % 8 == 0 ? 0.06f : note.Start % 4 == 0 ? 0 : -0.05f;
            var force = Math.Clamp(note.Force + accent + 0.07f * chance.White(), 0.1f, 1);
            var late = note.Start % 2 == 1 ? swing * sixteenth : 0;
            var start = note.Start * sixteenth + late + chance.Between(0, 0.007f);
            var take = (note.Pitch, note.Length, Force: (int)Round(force * 8), Take: note.Length > 3 ? 0 : (int)chance.Between(0, 3));
            if (!takes.TryGetValue(take, out var played))
                takes[take] = played = instrument(note.Pitch, note.Length * sixteenth * 0.96f, take.Force / 8f, chance);
            track.Add(played, 0, start);
        }
        track.Louder(place.Loudness - Loudness.Integrated(track));
        track.Above(place.Floor);
        return place.Pump > 0 ? Duck(track, place.Pump) : track;
    }

    Wave Duck(Wave track, float decibels)
    {
        foreach (var stroke in Pulse!.Notes)
        {
            var start = Frames(stroke.Start * sixteenth);
            for (var i = 0; i < Frames(0.24f) && start + i < track.Length; i++)
            {
                var t = (float)i / Rate;
                var gain = Gain(-decibels * Ramp(t, 0, 0.004f) * Ramp(t, 0.24f, 0.03f));
                track.Left[start + i] *= gain;
                track.Right[start + i] *= gain;
            }
        }
        return track;
    }

    Wave Combine(int[] layer)
    {
        var length = Length + Frames(Tail);
        var (dry, room, echo) = (new Wave(length), new Wave(length), new Wave(length));
        foreach (var (wave, place) in layer.AsParallel().AsOrdered().Select(index => (Perform(index), parts[index].Place)))
        {
            dry.Add(wave, 0, 0, place.Pan);
            room.Add(wave, place.Room, 0, place.Pan);
            if (place.Echo > -60)
                echo.Add(wave, place.Echo, 0, place.Pan);
        }
        PingPong(echo);
        room.Add(echo, -10);
        new Reverb(Studio).Render(room.Left, room.Right);
        return dry.Add(echo).Add(room);
    }

    /// <summary>Repeats every dotted eighth, alternating between the sides and growing duller.</summary>
    void PingPong(Wave wave)
    {
        var gap = Frames(3 * sixteenth);
        var (left, right) = (new DelayLine(3 * sixteenth), new DelayLine(3 * sixteenth));
        var (dullLeft, dullRight) = (new Filter().Tune(2600), new Filter().Tune(2600));
        for (var i = 0; i < wave.Length; i++)
        {
            var (fromLeft, fromRight) = (left.Read(gap - 1), right.Read(gap - 1));
            left.Write((wave.Left[i] + wave.Right[i]) * 0.5f + 0.45f * dullLeft.Low(fromRight));
            right.Write(dullRight.Low(fromLeft) * 0.8f);
            (wave.Left[i], wave.Right[i]) = (fromLeft, fromRight);
        }
    }
}
