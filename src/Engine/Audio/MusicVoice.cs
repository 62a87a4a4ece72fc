/*
 * Mixes the layers of a piece of music, each faded by how the intensity fits its range. Follow
 * reads the parameters and, once the recordings are ready, builds the layers; until then Render
 * adds nothing and the place stays at 0, so a late piece still starts at its beginning. One place,
 * counted in frames, serves all layers and keeps them in step. Render moves it on while mixing,
 * Advance without mixing.
 */
using Dova.Engine.Audio.Synthesis;

namespace Dova.Engine.Audio;

/// <summary>One playing of a piece of music: an opening, if it has one, then its layers in step, round and round.</summary>
sealed class MusicVoice : Voice
{
    /// <summary>Seconds in which a layer comes or goes.</summary>
    const float LayerFade = 1.2f;

    static readonly MusicLayer Everywhere = new();

    readonly SoundParameter[] parameters;
    readonly Recording recording;
    readonly Recording? opening;
    readonly float level;
    Layer[]? layers;
    float intensity = 1, pauseFade = 1;
    int place;

    public MusicVoice(SoundEvent sound, Recording recording, Recording? opening, ReadOnlySpan<SoundParameter> parameters)
    {
        (Event, Mixer, this.recording, this.opening) = (sound, sound.Mixer, recording, opening);
        this.parameters = parameters.ToArray();
        level = Units.Gain(sound.Loudness - RecordingFile.Loudness);
        ReadIntensity();
    }

    /// <summary>Fades out and stands still until it may go on.</summary>
    public bool IsPaused { get; set; }

    public override void Follow(in Ears ears)
    {
        ReadIntensity();
        if (recording.IsBroken)
            Stop(0);
        recording.OpenIfHeard();
        opening?.OpenIfHeard();
        // A broken opening doesn't hold the piece up. The main layers start at the greatest Length
        // in the opening: with 48000 and 96000 that is frame 96000, without an opening 0.
        if (layers == null && recording.IsReady && opening is null or { IsReady: true } or { IsBroken: true })
            layers = [.. Open(opening, 0), .. Open(recording, opening?.Layers.Select(layer => layer.Length).DefaultIfEmpty().Max() ?? 0)];
    }

    public override bool Render(SoundBlock dry, SoundBlock room)
    {
        var fade = NextFade();
        var before = pauseFade;
        // The place moves on during the fade and stands still only when a whole block is silent. A
        // FadeOut of 0 divides to infinity, which the clamp turns into a pause within one block.
        pauseFade = Math.Clamp(pauseFade + (IsPaused ? -1 : 1) * SoundBlock.Seconds / Event!.FadeOut, 0, 1);
        if (layers == null || before + pauseFade == 0)
            return fade > 0;
        var isPlaying = false;
        foreach (var layer in layers)
        {
            layer.Share = Numbers.MoveTowards(layer.Share, layer.Wanted(intensity, place), SoundBlock.Seconds / LayerFade);
            // No short-circuit here: each layer has to render, even after one has said that it
            // plays on, or it would be missing from the block.
            isPlaying |= layer.Render(dry, place, layer.Share * layer.Share * level * fade * pauseFade);
        }
        place += SoundBlock.Frames;
        return isPlaying && fade > 0;
    }

    protected override bool Advance()
    {
        if (IsPaused || layers == null)
            return true;
        place += SoundBlock.Frames;
        foreach (var layer in layers)
            if (layer.IsPlayingAt(place))
                return true;
        return false;
    }

    void ReadIntensity()
    {
        intensity = 1;
        foreach (var parameter in parameters)
            if (parameter is IntensityParameter)
                intensity *= parameter.Value;
    }

    Layer[] Open(Recording? piece, int start)
    {
        if (piece?.Source is not { } source)
            return [];
        return [.. piece.Layers.Select(part =>
        {
            var range = Array.Find(Event!.Layers, range => range.Name == part.Name);
            return new Layer(new LayerReader(source, part), start, range ?? Everywhere, intensity);
        })];
    }

    /// <summary>A layer that begins at a frame of the whole and has a loudness of its own.</summary>
    sealed class Layer(LayerReader reader, int start, MusicLayer range, float intensity)
    {
        float gain = -1;

        public float Share { get; set; } = intensity >= range.From && intensity < range.To ? 1 : 0;

        /// <summary>
        /// From belongs to the range, To doesn't. Outside it a layer is silent the first time round
        /// and takes the range's Again after that.
        /// </summary>
        public float Wanted(float intensity, int place) =>
            intensity >= range.From && intensity < range.To ? 1 : place >= start + reader.Part.Length ? range.Again : 0;

        public bool IsPlayingAt(int place) => reader.Part.Loops || place < start + reader.Part.Frames;

        public bool Render(SoundBlock target, int place, float wanted)
        {
            if (gain < 0)
                gain = wanted;
            var slope = (wanted - gain) / SoundBlock.Frames;
            var at = place - start;
            // A layer may begin inside the block: with start 1000 and place 900, the first 100
            // frames are skipped. If it begins later still, the loop doesn't run.
            for (var i = Math.Max(0, -at); i < SoundBlock.Frames && (gain > 0 || wanted > 0);)
            {
                var frame = at + i;
                if (frame >= reader.Part.Frames)
                {
                    if (!reader.Part.Loops)
                        break;
                    frame %= reader.Part.Frames;
                }
                var offset = frame % Packing.Chunk;
                // A run ends at the first of three borders: the block's, the chunk's or the
                // part's. The next round then finds the new chunk or wraps to the part's
                // beginning.
                var run = Math.Min(SoundBlock.Frames - i, Math.Min(Packing.Chunk - offset, reader.Part.Frames - frame));
                var frames = reader.Chunk(frame / Packing.Chunk).Slice(2 * offset, 2 * run);
                for (var j = 0; j < run; j++, i++)
                {
                    // The ramp counts by the block's frame, not the run's, so it goes on evenly
                    // across chunks. The factor brings -32768 to -1.
                    var loud = (gain + slope * i) * (1f / 32768);
                    target.Left[i] += frames[2 * j] * loud;
                    target.Right[i] += frames[2 * j + 1] * loud;
                }
            }
            // Kept even if nothing was mixed, as the next block's ramp starts from here.
            gain = wanted;
            return IsPlayingAt(place + SoundBlock.Frames);
        }
    }
}
