/*
 * Builds a duck on the turntable, inactive at first, and lets the locker's Opened and Closed
 * events switch it on and off. Its OiiaController is given the song and an Animator with two
 * states, Rest and Dance, between which the parameter Dance decides. Create returns the controller
 * so that the caller can attach more to the start of the dance.
 */
using Dova.Art;
using Dova.Art.Rooms;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Audio;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using Dova.Oiia;
using Dova.Subscenes;

namespace Dova.UI;

/// <summary>
/// The sister of the duck in the locker. While that is open she stands on the turntable, where she sings to a fast turn and dances to
/// a faster one.
/// </summary>
static class SingingDuck
{
    const float Size = 0.3f, Hop = 0.09f, Sway = 16;

    static readonly Vector3 Place = new(0.4f, 0, 0.24f);

    public static OiiaController Create(SceneObject table, DrawerToggleAnimator locker)
    {
        var duck = new SceneObject("Duck", table, active: false);
        duck.Transform.LocalPosition = Place;
        var model = new Model();
        model.Duck(default, Size);
        // The clips in Dancing address their tracks by the name Body, so the two must be renamed
        // together.
        new SceneObject("Body", duck).AddComponent<MeshRenderer>(body => (body.Mesh, body.Materials) = (model.ToMesh(), [ActorMaterial.Create("Duck")]));
        var animator = duck.AddComponent<Animator>(added => added.Controller = Dancing());
        var toy = duck.AddComponent<OiiaController>(added =>
        {
            (added.animator, added.sound) = (animator, Assets.Require<SoundEvent>("audio/effects/duck-song"));
            // The pitch rises in a straight line from -2 at the speed that starts the sound to 2
            // at the speed that starts the dance, so halfway between them it is 0.
            added.rotationPitch = AnimationCurve.Linear(added.rotationSpeedToActivateSound, -2, added.rotationSpeedToActivateDance, 2);
        });
        locker.Opened.Add(toy, shown => shown.Owner.SetActive(true));
        locker.Closed.Add(toy, hidden => hidden.Owner.SetActive(false));
        return toy;
    }

    static AnimatorController Dancing()
    {
        var (left, right, high) = (new Vector3(0, 0, Sway), new Vector3(0, 0, -Sway), new Vector3(0, Hop, 0));
        // One loop sways from 16 to -16 and back while hopping twice, to 0.09 at 0.2 and 0.6, so
        // she is down whenever the sway turns. First and last keys are equal, which lets the loop
        // close without a jump.
        var dance = new AnimationClip("Dance", 0.8f, isLooping: true)
            .Animate("Body", TrackChannel.Rotation, (0, left), (0.4f, right), (0.8f, left))
            .Animate("Body", TrackChannel.Position, (0, default), (0.2f, high), (0.4f, default), (0.6f, high), (0.8f, default));
        var rest = new AnimationClip("Rest", 1)
            .Animate("Body", TrackChannel.Rotation, (0, default), (1, default))
            .Animate("Body", TrackChannel.Position, (0, default), (1, default));
        return new()
        {
            Name = "Duck",
            Parameters = [new("Dance", ParameterKind.Bool)],
            Layers =
            [
                new("Duck", State(rest, "Dance", Comparison.True), State(dance, "Rest", Comparison.False)),
            ],
        };

        // A state takes its clip's name, and the next state is found by that name, so "Dance" and
        // "Rest" must match the clips.
        static AnimatorState State(AnimationClip clip, string next, Comparison isDancing) => new(clip.Name, clip)
        {
            Transitions = [new StateTransition(next, new Condition("Dance", isDancing)) { Duration = 0.2f }],
        };
    }
}
