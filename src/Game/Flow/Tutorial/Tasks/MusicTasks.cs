/*
 * Lets a flow put the music into its low-pass state and bring it back, over a duration read when
 * the task acts.
 */
using Dova.Engine.Flows;
using Dova.Engine.Injection;
using Dova.Music;

namespace Dova.Tutorial.Actions;

public sealed class MusicToDefaultState(Parameter<float> duration) : InstantAction
{
    [Inject] readonly MusicManager music = null!;

    public override string Info => "Music to default state";

    protected override void Do() => music.ToDefaultOnMusic(Read(duration));
}

public sealed class MusicToLowpassState(Parameter<float> duration) : InstantAction, IUndoneOnFailure
{
    [Inject] readonly MusicManager music = null!;

    public void Undo()
    {
        // A flow that fails before this task has succeeded leaves the music alone.
        if (HasSucceeded)
            music.ToDefaultOnMusic(Read(duration));
    }

    protected override void Do() => music.ToLowPassOnMusic(Read(duration));
}
