/*
 * Plays one take of a recording, with loudness, pitch and side that may change while it sounds.
 * Start fills the voice and must come before Follow, which reads the event and recording set
 * there. Follow turns parameters and ears into strength, semitones, nearness and pan, and Render
 * glides towards these over each block. Advance moves the place on without mixing. After Rest the
 * voice needs another Start.
 */
using Dova.Engine.Audio.Synthesis;
using static System.MathF;
using static Dova.Engine.Audio.Synthesis.Shapes;

namespace Dova.Engine.Audio;

/// <summary>One playing of an effect.</summary>
sealed class EffectVoice : Voice
{
    const int MostParameters = 4;

    /// <summary>Intensities above are as bright as recorded.</summary>
    const float Bright = 0.98f;

    readonly Muffler muffler = new();
    readonly SoundParameter[] parameters = new SoundParameter[MostParameters];
    Recording recording = null!;
    Sample? sample;
    Vector3? point;
    int parameterCount;
    float ownIntensity, ownPitch, level, send;
    double place;
    long firstFrame;

    // Written by the main thread, followed by the mix.
    float strength, semitones, near, pan;
    float gainLeft, gainRight;
    bool isNew;

    /// <summary>
    /// Counts as looping while there is no sample yet to tell.
    /// </summary>
    public bool Loops => sample?.Loops != false;

    /// <summary>What is left of its strength beside those that began with it.</summary>
    public float Share { get; set; }

    /// <summary>
    /// Asks for room only during the first 60 % of the take and not once it is stopping. A strength
    /// above 1 asks for no more than 1 does.
    /// </summary>
    public override float Duck => sample != null && near > 0 && place < sample.Length * 0.6 && !IsStopping ? Event!.Duck * Min(1, strength) : 0;

    public void Start(SoundEvent sound, Recording recording, SceneObject? owner, Vector3? at, float spread,
        ReadOnlySpan<SoundParameter> given)
    {
        GoOn();
        (Event, Mixer, Owner, point, this.recording) = (sound, sound.Mixer, owner, at, recording);
        sample = recording.IsReady ? recording.Takes[sound.NextTake(recording.Takes.Length)] : null;
        (place, firstFrame, isNew, parameterCount) = (0, Time.FrameCount, true, 0);
        (ownIntensity, ownPitch, Share) = (1, spread, 1);
        level = Units.Gain(sound.Loudness - RecordingFile.Loudness);
        send = Units.Gain(sound.Room);
        // Up to four live parameters are kept and read again in Follow. The others count once,
        // with their present value: intensities multiply, the rest add up as semitones.
        foreach (var parameter in given)
            if (parameter.IsLive && parameterCount < MostParameters)
                parameters[parameterCount++] = parameter;
            else if (parameter is IntensityParameter)
                ownIntensity *= parameter.Value;
            else
                ownPitch += parameter.Value;
    }

    /// <summary>Whether both are the same sound, begun in one frame on one owner.</summary>
    public bool BeganWith(EffectVoice other) => Event == other.Event && Owner == other.Owner && firstFrame == other.firstFrame;

    /// <summary>Lets go of what it held, so that a resting voice keeps nothing alive.</summary>
    public void Rest()
    {
        (Event, Owner) = (null, null);
        Array.Clear(parameters);
    }

    public override void Follow(in Ears ears)
    {
        if (sample == null)
            recording.OpenIfHeard();
        if (sample == null && recording.IsReady)
        {
            // Only what goes on is still worth hearing.
            sample = recording.Takes[0];
            if (!sample.Loops)
                Stop(0);
        }
        if (recording.IsBroken)
            Stop(0);
        var (intensity, pitch) = (ownIntensity, ownPitch);
        for (var i = 0; i < parameterCount; i++)
            if (parameters[i] is IntensityParameter)
                intensity *= parameters[i].Value;
            else
                pitch += parameters[i].Value;
        // The event's curve, if it has one, maps the intensity. Render squares the result, so the
        // limit of 2 means at most four times the gain.
        strength = Math.Clamp(Event!.Intensity?.Evaluate(intensity) ?? intensity, 0, 2);
        semitones = pitch;
        (near, pan) = (1, 0);
        // Without an owner it stays at full nearness in the middle, even if a point was given.
        if (Owner == null)
            return;
        (var metres, pan) = ears.Locate(point ?? Owner.Transform.Position);
        near = Ears.Gain(metres, Event.Near, Event.Reach);
    }

    public override bool Render(SoundBlock dry, SoundBlock room)
    {
        var fade = NextFade();
        if (sample == null)
            return fade > 0;
        // In the middle, cosine and sine are both 0.707, which the root of 2 lifts to 1. At pan -1
        // the left gets 1.41 and the right nothing.
        var loud = strength * strength * near * level * Share * Sqrt(2) * fade;
        var (targetLeft, targetRight) = (loud * Cos((pan + 1) * PI / 4), loud * Sin((pan + 1) * PI / 4));
        // A one-shot begins at its full gain, as a ramp would blunt its attack; a loop rises from
        // 0 within the block.
        if (isNew)
        {
            isNew = false;
            (gainLeft, gainRight) = sample.Loops ? (0, 0) : (targetLeft, targetRight);
            muffler.Start(strength < Bright);
        }
        // Next to silent at both ends of the block: only the place moves on, so that the sound is
        // at the right spot when it returns.
        if (gainLeft + gainRight + targetLeft + targetRight < 1e-5f)
        {
            (gainLeft, gainRight) = (targetLeft, targetRight);
            return fade > 0 && Advance();
        }

        var isMuffled = muffler.Begin(strength < Bright, Glide(strength, 1, 500, 18000));
        var step = semitones == 0 ? 1 : (double)Units.Ratio(semitones);
        var (slopeLeft, slopeRight) = ((targetLeft - gainLeft) / SoundBlock.Frames, (targetRight - gainRight) / SoundBlock.Frames);
        for (var i = 0; i < SoundBlock.Frames; i++)
        {
            var (l, r) = step == 1 && place == (int)place ? sample.At((int)place) : sample.At(place);
            if (isMuffled)
                (l, r) = muffler.Next(l, r);
            gainLeft += slopeLeft;
            gainRight += slopeRight;
            l *= gainLeft;
            r *= gainRight;
            dry.Left[i] += l;
            dry.Right[i] += r;
            room.Left[i] += l * send;
            room.Right[i] += r * send;
            place += step;
            if (place < sample.Length)
                continue;
            if (!sample.Loops)
                return false;
            // Subtracting keeps the fraction: in a loop of 1000 frames, 1000.4 goes on at 0.4.
            place -= sample.Length;
        }
        return fade > 0;
    }

    protected override bool Advance()
    {
        if (sample == null)
            return true;
        place += SoundBlock.Frames * (double)Units.Ratio(semitones);
        if (place < sample.Length)
            return true;
        // A block may pass the end of a short loop more than once, hence the remainder.
        place %= sample.Length;
        return sample.Loops;
    }
}
