/*
 * Turns a song sheet into finished recordings, one part for each stem. The constructor reads the
 * score once; Record groups the players by stem, and Combine has Perform play each of them, then
 * adds echo and reverb. Perform places the notes on a track, levels it and lets Duck lower it
 * under the bass drum. Record sets loudness and limits the stems together, because it is their sum
 * that is heard. Tracks outlast Length by a tail, which is wrapped if the song loops.
 */
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static System.MathF;

namespace Dova.Music.Compositions;

/// <summary>A sheet as the band plays it: stems that run in step, whose sum is the finished piece.</summary>
public sealed class Song
{
    const float Tail = 5;

    static readonly Room Studio = new(1.5f, 5500, 0.018f, 0, 0);

    readonly SongSheet sheet;
    readonly (Player Player, Instrument Instrument, Phrase Phrase)[] parts;
    readonly Phrase pulse;
    readonly float sixteenth;

    public Song(SongSheet sheet)
    {
        this.sheet = sheet;
        var score = new Score(sheet);
        parts = [.. sheet.Band.Select(member =>
            (member.Value, Orchestra.Find(member.Value.Instrument ?? member.Key), score.Read(member.Key)))];
        // Without a kick in the band, Find gives an empty tuple whose Phrase is null;
        // Phrase.Nothing gives Duck something to read.
        pulse = Array.Find(parts, part => part.Instrument == Drums.Kick).Phrase ?? Phrase.Nothing;
        // Seconds: a beat has four sixteenths and 60 / 4 = 15, so at tempo 120 a sixteenth lasts
        // 0.125 s.
        sixteenth = 15 / sheet.Tempo;
    }

    /// <summary>In frames.</summary>
    public int Length => Frames(sheet.Bars * Harmony.Bar * sixteenth);

    /// <summary>Performs it: one part of the recording for each layer.</summary>
    public RecordedPart[] Record()
    {
        RecordedPart[] layers = [.. Enumerable.Range(0, parts.Length).GroupBy(index => parts[index].Player.Stem)
            .Select(stem => new RecordedPart(stem.Key, Combine([.. stem]), sheet.Loops) { Length = Length })];
        Wave[] waves = [.. layers.Select(layer => layer.Wave)];
        if (sheet.Loops)
            foreach (var wave in waves)
                wave.Wrap(Length);

        // One change for all stems, measured on them together, keeps the balance between them.
        var change = RecordingFile.Loudness - Loudness.Integrated(waves);
        foreach (var wave in waves)
            wave.Louder(change);
        new Limiter(-1.7f).Render(waves);
        return layers;
    }

    Wave Perform(int index)
    {
        var (player, instrument, phrase) = parts[index];
        // Seeded by the part's place in the band, so that parts performed in parallel share no
        // chance and don't depend on which runs first.
        var chance = new Noise((uint)index + 100);
        var track = new Wave(Length + Frames(Tail));
        var takes = new Dictionary<(float Pitch, float Length, int Force, int Take), Wave>();
        // Notes in a row with the same start are one chord; tone counts them from 0, and each
        // waits one more Strum.
        var (chord, tone) = (-1f, 0);
        foreach (var note in phrase.Notes)
        {
            (chord, tone) = (note.Start, note.Start == chord ? tone + 1 : 0);
            var accent = note.Start % 8 == 0 ? 0.06f : note.Start % 4 == 0 ? 0 : -0.05f;
            var force = Math.Clamp(note.Force + accent + 0.07f * chance.White(), 0.1f, 1);
            var late = note.Start % 2 == 1 ? sheet.Swing * sixteenth : 0;
            var start = note.Start * sixteenth + late + (player.Late + player.Strum * tone) / 1000 + chance.Between(0, 0.007f);
            // Rounding force to eighths lets similar strokes share a wave: 0.76 becomes 6 and is
            // played at 0.75. Notes longer than 3 sixteenths keep to one take.
            var take = (note.Pitch, note.Length, Force: (int)Round(force * 8), Take: note.Length > 3 ? 0 : (int)chance.Between(0, 3));
            if (!takes.TryGetValue(take, out var played))
                takes[take] = played = instrument(note.Pitch, note.Length * sixteenth * 0.96f, take.Force / 8f, chance);
            track.Add(played, note.Decibels, start);
        }
        // Levelled before Duck, or the loudness that the pump takes away would be given back here.
        track.Louder(player.Loudness - Loudness.Integrated(track));
        track.Above(player.Floor);
        return player.Pump > 0 ? Duck(track, player.Pump) : track;
    }

    Wave Duck(Wave track, float decibels)
    {
        foreach (var stroke in pulse.Notes)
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

    Wave Combine(int[] stem)
    {
        var length = Length + Frames(Tail);
        var (dry, room, echo) = (new Wave(length), new Wave(length), new Wave(length));
        // Players are performed in parallel but added in their order in the band, as a sum of
        // floats depends on its order.
        foreach (var (wave, player) in stem.AsParallel().AsOrdered().Select(index => (Perform(index), parts[index].Player)))
        {
            dry.Add(wave, 0, 0, player.Pan);
            room.Add(wave, player.Room, 0, player.Pan);
            if (player.Echo > Player.Silent)
                echo.Add(wave, player.Echo, 0, player.Pan);
        }
        // The repeats must be complete before they are sent to the room, so that they get reverb
        // as well.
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
            // Only the left line hears the input, and the right one is fed by the left. Successive
            // repeats before filtering are 1 left, 0.8 right, 0.36 left (0.8 * 0.45), 0.288 right.
            left.Write((wave.Left[i] + wave.Right[i]) * 0.5f + 0.45f * dullLeft.Low(fromRight));
            right.Write(dullRight.Low(fromLeft) * 0.8f);
            (wave.Left[i], wave.Right[i]) = (fromLeft, fromRight);
        }
    }
}
