/*
 * Makes the sound of one rival's engine, adding it block by block to a dry and a room signal.
 * Render smooths rpm and load towards the values set from outside, retunes its sources from them,
 * then passes each sample from combustion through exhaust, filter and passage. All of these keep
 * state between blocks, so one instance serves one rider.
 */
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;

namespace Dova.Audio.Engines;

/// <summary>Another rider: the same explosions and pipe, but one resonance instead of eight voices.</summary>
public sealed class RivalEngine(EngineSpec spec, uint seed) : LiveSound
{
    /// <summary>
    /// Controls change once per 64 frames, samples in between. SoundBlock.Frames must be a multiple
    /// of it, or the inner loop would run past the block.
    /// </summary>
    const int Step = 64;

    readonly Combustion combustion = new(spec.Firing, new Noise(seed));
    readonly Exhaust exhaust = new(spec.Pipe);
    readonly Filter tone = new();
    readonly Passage passage = new();
    float rpm = EngineSpec.Idle, load;

    public float Rpm { get; set; } = EngineSpec.Idle;
    public float Load { get; set; }

    protected override void Render(SoundBlock dry, SoundBlock room)
    {
        // Out of earshot nothing is added, and rpm and load stay frozen until the rider is near
        // again.
        if (Metres > Passage.Reach * 1.1f)
            return;
        for (var start = 0; start < SoundBlock.Frames; start += Step)
        {
            rpm += (Rpm - rpm) * Smoothing(0.04f, (float)Step / Rate);
            load += (Load - load) * Smoothing(0.04f, (float)Step / Rate);
            combustion.Set(rpm, load, Mix(0.3f, 1, load));
            tone.Tune(Mix(700, 1500, rpm / EngineSpec.Limit), 0.9f);
            passage.Follow(Metres, Pan, Step);
            var drive = 1.5f + 2.5f * spec.Rasp * load;
            for (var i = start; i < start + Step; i++)
            {
                var pipe = exhaust.Next(combustion.Next());
                var (left, right) = passage.Carry(Soft(drive * (0.5f * pipe + 2 * tone.Band(pipe))) * 0.18f);
                dry.Left[i] += left;
                dry.Right[i] += right;
                room.Left[i] += left * 0.8f;
                room.Right[i] += right * 0.8f;
            }
        }
    }
}
