using Dova.Engine.Audio.Synthesis;

namespace Dova.Engine.Audio;

/// <summary>What the place throws back. Whoever leaves one hears it ring out while the next begins.</summary>
sealed class Surroundings
{
    readonly SoundBlock coming = new(), going = new();
    Reverb place = new(ReverbPreset.Off.Room()), last = new(ReverbPreset.Off.Room());

    /// <summary>How much of all sound reaches the place, not the last one any more.</summary>
    float share = 1;

    /// <summary>Seconds for which the last one still rings.</summary>
    float rest;

    /// <summary>Adds the echoes of the next block.</summary>
    public void Render(SoundBlock sound, Room room, SoundBlock output)
    {
        // Of a place that rings, nothing can be changed unheard.
        if (place.Room != room && (last.Room == room || rest <= 0))
            Enter(room);
        var before = share;
        share = Numbers.MoveTowards(share, 1, Sounds.SwitchStep);
        Add(place, coming, sound, before, share, output);
        if (rest <= 0)
            return;
        Add(last, going, sound, 1 - before, 1 - share, output);
        rest -= SoundBlock.Seconds;
    }

    void Enter(Room room)
    {
        (place, last, share) = (last, place, 1 - share);
        if (place.Room != room)
            place.Room = room;
        rest = 1 + last.Room.Seconds;
    }

    static void Add(Reverb reverb, SoundBlock sent, SoundBlock sound, float gain, float target, SoundBlock output)
    {
        sent.Clear();
        sent.Add(sound, gain, target);
        reverb.Render(sent.Left, sent.Right);
        output.Add(sent, 1, 1);
    }
}
