/*
 * Builds the announcement of the player's place, with confetti for the first three, and the
 * animator that plays it. AddTo puts the built template under the track, where it waits with both
 * pieces hidden. Once the play parameter named by RaceFinishView is set, the controller leaves its
 * waiting state for one of two clips, chosen by the place. Near its end the clip calls back into
 * the view, which is how the view learns that the cutscene is over.
 */
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Interface;
using Dova.Localization;
using Dova.UI.Motion;
using Dova.UI.Style;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.Core.Levels;

/// <summary>The place that springs up under the rider behind the finish line.</summary>
public static class FinishCutscene
{
    /// <summary>Above the steering pad, below all windows.</summary>
    const int Order = -50;
    /// <summary>
    /// The last place that gets confetti.
    /// </summary>
    const int Podium = 3;
    const float Length = 2.2f;

    /// <summary>The place comes when the camera has gone round the rider: until then it would hide him.</summary>
    const float TurnTime = 0.6f;

    static readonly TextStyle PlaceStyle = Letters.Hero.Shaded(Tone.Of(0xFFF0A0, 0xFFAE1F)).Outlined(9, 9);

    public static void AddTo(SceneObject track) => Templates.Instantiate(Templates.Build(() => Build()), track);

    /// <summary>
    /// The animator runs on unscaled time, so slowing or stopping the game's clock does not hold up
    /// the announcement.
    /// </summary>
    static Element Build() => Root("Finish cutscene", Order)
    [
        Confetti.Falling().Hidden(),
        Row(Gap.Normal, Anchor.Center, new Edges(70, 0)).Named("Place").At(Anchor.Bottom, 0, 48).With<CanvasGroup>()
            .On(PlateStyle.Panel with { Light = 0.4f }).Hidden()
            [Icon("race", 170), Text("", PlaceStyle).With<LocalizedText>().Get(out LocalizedText place)]
    ]
    .With<Animator>(animator => (animator.Controller, animator.IsUnscaled) = (Controller(), true)).Get(out Animator animator)
    .With<RaceFinishView>(view => (view.animator, view.placeText) = (animator, place));

    static AnimatorController Controller()
    {
        // Transitions are listed with the narrower one first: place 3 is less than 4 and goes to
        // the podium, while place 4 falls through to the plain finish. In the other order the
        // plain one would match for everybody.
        var play = new Condition(RaceFinishView.PlayParameter);
        return new AnimatorController
        {
            Parameters = [new(RaceFinishView.PlayParameter, ParameterKind.Bool), new(RaceFinishView.PlaceParameter, ParameterKind.Int)],
            Layers =
            [
                new AnimatorLayer("Cutscene",
                    new AnimatorState("Waiting")
                    {
                        Transitions =
                        [
                            new("Podium", play, new Condition(RaceFinishView.PlaceParameter, Comparison.Less, Podium + 1)) { Duration = 0 },
                            new("Finished", play) { Duration = 0 },
                        ],
                    },
                    new AnimatorState("Podium", Announcement().Animate("Confetti", TrackChannel.Active, ShownUntilTheEnd)),
                    new AnimatorState("Finished", Announcement())),
            ],
        };
    }

    /// <summary>
    /// One means shown and zero hidden. Two keys 0.02 seconds apart make the change a sharp step:
    /// shown until 2.18, gone at 2.2.
    /// </summary>
    static (float, Vector3)[] ShownUntilTheEnd => [(0, Vector3.One), (Length - 0.02f, Vector3.One), (Length, Vector3.Zero)];

    /// <summary>
    /// The first key of the other track is dropped, since its time of 0 would break the rising
    /// order. The times run 0, 0.58, 0.6, 2.18, 2.2.
    /// </summary>
    static (float, Vector3)[] ShownAfterTheTurn => [(0, Vector3.Zero), (TurnTime - 0.02f, Vector3.Zero), (TurnTime, Vector3.One), .. ShownUntilTheEnd[1..]];

    /// <summary>
    /// The place appears at 0.6 at a third of its size, overshoots to 1.12 at 0.8 and settles at
    /// 0.92. It fades from 1.95 on. The callback comes at 2.1, a little before the end, so that it
    /// falls inside the clip.
    /// </summary>
    static AnimationClip Announcement() => new AnimationClip("Announcement", Length)
        .Animate("Place", TrackChannel.Active, ShownAfterTheTurn)
        .Animate("Place", TrackChannel.Scale,
            (TurnTime, new(0.3f)), (TurnTime + 0.2f, new(1.12f)), (TurnTime + 0.32f, Vector3.One), (TurnTime + 0.4f, Vector3.One))
        .Animate("Place", TrackChannel.Alpha, (0, Vector3.One), (Length - 0.25f, Vector3.One), (Length, Vector3.Zero))
        .Call(Length - 0.1f, nameof(RaceFinishView.OnCutsceneFinishAnimationEvent));
}
