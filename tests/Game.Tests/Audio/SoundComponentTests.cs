/*
 * Checks when a cue and the click sound of a button start something, by the number of sounds
 * counted in Sounds.
 */
using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Interface;

namespace Dova.Game.Tests;

public sealed class SoundComponentTests
{
    /// <summary>
    /// Made before the constructor resets the app, since field initialisers run first.
    /// </summary>
    readonly SoundEvent sound = SilentRecording.Event();

    public SoundComponentTests() => App.Reset();

    [Fact]
    public void A_cue_that_is_switched_off_starts_nothing_but_still_stops()
    {
        var cue = new SceneObject("Bell").AddComponent<GameSoundCue>(cue => cue.sound = sound);
        cue.Play();
        cue.DisablePlay();
        cue.Play();
        // The second Play added nothing, and the first sound loops on until Stop.
        Assert.Equal(1, Sounds.Count);
        cue.Stop();
        Assert.False(sound.IsPlaying);
    }

    /// <summary>
    /// Without a button the click is heard. It is silenced only by a button that is there and not
    /// interactable.
    /// </summary>
    [Theory]
    [InlineData(true, true, 1)]
    [InlineData(true, false, 0)]
    [InlineData(false, false, 1)]
    public void A_button_that_is_switched_off_makes_no_sound(bool hasButton, bool isInteractable, int count)
    {
        var owner = new SceneObject("Button");
        if (hasButton)
            owner.AddComponent<Button>().Interactable = isInteractable;
        IPointerClick control = owner.AddComponent<UIButtonSound>(button => button.pointerClickSound = sound);
        control.OnPointerClick(new PointerEvent());
        Assert.Equal(count, Sounds.Count);
    }
}
