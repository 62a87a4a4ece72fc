/*
 * Synthesises the player's engine in small steps. The game sets Rpm and Load and reports gear
 * changes through Shift; Render calls Follow once a step to smooth these and tune the filters,
 * then Next for each frame. Combustion feeds Exhaust, whose sound is filtered and distorted into
 * the centre, while intake and valves go to the side.
 */
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using static Dova.Engine.Audio.Synthesis.Shapes;
using static Dova.Engine.Audio.Synthesis.Units;
using static System.MathF;

namespace Dova.Audio.Engines;

/// <summary>The player's engine: exhaust, intake, valves and gears, each with its own voice.</summary>
public sealed class PlayerEngine(EngineSpec spec, uint seed = 1) : LiveSound
{
    /// <summary>
    /// SoundBlock.Frames must be a multiple of this, as the inner loop runs whole steps.
    /// </summary>
    const int Step = 64;

    /// <summary>
    /// Different seeds keep the noises of hiss, road and combustion from moving together.
    /// </summary>
    readonly Noise chance = new(seed), road = new(seed + 2);
    readonly Combustion combustion = new(spec.Firing, new Noise(seed + 1));
    readonly Exhaust exhaust = new(spec.Pipe);
    readonly Filter chest = new(), throat = new(), edge = new(), bite = new(), muffle = new(), rumble = new();
    readonly Filter airbox = new(), hiss = new(), valves = new();
    readonly Oscillator gears = new();
    readonly DelayLine width = new(0.01f);
    /// <summary>
    /// Holds a change until the next step takes it; a second one before that replaces the first.
    /// </summary>
    volatile int shift;
    float rpm = EngineSpec.Idle, load, heat, cut, blip, bark, tick, crack;

    public float Rpm { get; set; } = EngineSpec.Idle;
    public float Load { get; set; }

    /// <summary>Up: the ignition pauses, then grips again with a bark. Down: a short burst of throttle.</summary>
    public void Shift(int gears)
    {
        // A gearbox reports 0 when nothing changed, which must not wipe out a waiting change.
        if (gears != 0)
            shift = gears;
    }

    protected override void Render(SoundBlock dry, SoundBlock room)
    {
        for (var start = 0; start < SoundBlock.Frames; start += Step)
        {
            Follow((float)Step / Rate);
            for (var i = start; i < start + Step; i++)
            {
                var (centre, side) = Next();
                // The side reaches the left at once and the right 170 frames later, which makes it
                // sound wide.
                width.Write(side);
                dry.Left[i] += (centre + side);
                dry.Right[i] += (centre + width.Read(170));
                room.Left[i] += centre * 0.5f;
                room.Right[i] += centre * 0.5f;
            }
        }
    }

    void Follow(float seconds)
    {
        // Both timers run on below zero, so a negative value means that the effect is over.
        cut = shift > 0 ? 0.07f : cut - seconds;
        blip = shift < 0 ? 0.11f : blip - seconds;
        shift = 0;
        var firing = cut < 0;
        // True just in the step where the pause ends. At the start cut is 0, so the sum is 0 and
        // no bark sounds.
        if (firing && cut + seconds > 0)
            bark = 1;
        bark *= 0.985f;
        rpm += (Rpm * (1 + 0.012f * road.Drift(5 * Step)) - rpm) * Smoothing(0.03f, seconds);
        // A cut pulls the load to 0, a blip lifts it to at least 0.6, and otherwise it follows the
        // game.
        load += ((!firing ? 0 : blip > 0 ? Max(Load, 0.6f) : Load) - load) * Smoothing(0.02f, seconds);
        heat += (load * rpm / EngineSpec.Limit - heat) * Smoothing(load > 0.3f ? 0.4f : 0.7f, seconds);

        var speed = rpm / EngineSpec.Limit;
        combustion.Set(rpm, load, (firing ? Mix(0.40f, 1, load) : 0.04f) * (1 + 0.5f * bark));
        // Pops need a closed throttle, more than 0.35 * 11200 = 3920 rpm and heat from earlier
        // load. Step is in the odds because they are drawn once a step, not once a frame.
        if (load < 0.15f && speed > 0.35f && chance.Chance(22 * heat * Step))
            Pop();

        chest.Tune(spec.Chest * Mix(0.9f, 1.25f, speed), 1.4f);
        throat.Tune(Mix(430, 620, speed), 1.6f);
        edge.Tune(Mix(1050, 1600, speed), 1.1f);
        bite.Tune(Mix(2600, 3700, speed), 1.2f);
        muffle.Tune(Mix(2200, 9000, load * Mix(0.5f, 1, speed)));
        rumble.Tune(45);
        airbox.Tune(Mix(240, 390, speed), 2.2f);
        hiss.Tune(Mix(900, 2600, speed), 0.8f);
        valves.Tune(4300, 1.5f);
    }

    void Pop()
    {
        var strength = chance.Between(0.4f, 1);
        // The charge passes through the combustion's own decay, while crack adds a sharp burst of
        // noise straight into the pipe.
        combustion.Backfire(2.2f * strength);
        crack = strength;
    }

    (float Centre, float Side) Next()
    {
        var speed = rpm / EngineSpec.Limit;
        var pressure = combustion.Next();
        crack *= 0.9965f;
        var pipe = exhaust.Next(pressure + crack * crack * chance.White());
        var scream = speed * (0.25f + 0.75f * load);
        var tone = Mix(0.55f, 0.25f, speed) * pipe + Mix(0.9f, 0.35f, speed) * chest.Band(pipe) + 1.5f * throat.Band(pipe)
            + Mix(1.7f, 4.2f, scream) * edge.Band(pipe) + Mix(0.8f, 1.7f, scream) * bite.Band(pipe);
        // With a Rasp of 1 this goes from 1.5 without load to 4.5 at full load. Dividing by the
        // root below takes back part of the gain, so load still sounds louder.
        var drive = 1.5f + 3 * spec.Rasp * load;
        var roar = rumble.High(muffle.Low(Soft(tone * drive) / Sqrt(drive)));

        var air = load * load * speed;
        var intake = airbox.Band(pressure) * 0.7f * load + hiss.Band(chance.White()) * (0.03f + pressure) * 0.25f * air;

        // Jumps to 1 on each strong pulse and then fades, so the valves rattle in time with the
        // firing.
        tick = pressure > 0.15f ? 1 : tick * 0.995f;
        var rattle = valves.Band(chance.White()) * tick * 0.008f;
        // Seventeen waves a turn: 6000 rpm whines at 1700 hertz.
        var whine = gears.Sine(rpm / 60 * 17) * 0.0015f * speed * (0.3f + load);
        return (roar * 0.24f + whine, intake * 0.22f + rattle);
    }
}
