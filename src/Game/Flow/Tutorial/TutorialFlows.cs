using Dova.Engine;
using Dova.Engine.Flows;
using Dova.Tutorial.Actions;
using Dova.Tutorial.Controls;
using Dova.Tutorial.UI;
using static Dova.Tutorial.TutorialRaceState;
using Timeout = Dova.Engine.Flows.Timeout;

namespace Dova.Tutorial;

/// <summary>
/// The game's tutorials. Each may be started on the finish screen, and so first waits for a grid. None waits for the player for
/// ever; one that fails is undone by its controller and comes again in a later race.
/// </summary>
static partial class TutorialFlows
{
    /// <summary>Real seconds for which the race crawls while a hint is new.</summary>
    const float Patience = 6;
    const float SlowMotion = 0.1f, Blend = 0.3f;

    /// <summary>A flight is short: in the air time all but stands still for a reader, and for longer.</summary>
    const float Standstill = 0.005f, ReadersPatience = 15;

    const string Learnt = "Learnt", GiveUp = "Give up";

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register()
    {
        Register("Tutorials/Nitro", Nitro);
        Register("Tutorials/Wardrobe", Wardrobe);
        Register("Tutorials/Tricks", Tricks);
    }

    static void Register(string path, Func<FlowGraph> recipe) => Templates.Register(path, () =>
    {
        var flow = new SceneObject(path.Replace('/', ' '));
        flow.AddComponent<FlowOwner>().Recipe = recipe;
        flow.AddComponent<FSMFlowController>();
        return flow;
    });

    static FlowGraph Nitro()
    {
        return new(
            Grid(then: "Get going"),
            InRace("Get going").When("Fill", new Timeout(4)),
            InRace("Fill", new AddNitroCharge(100)).Then("Hint", new NitroIsFull()).When("Get going", new Timeout(1)),
            InRace("Hint",
            [
                new TrackTutorialStep("hint"),
                new ShowNitroTutorialScreen(showTextHint: true, showFade: true),
                Highlight("Race/Nitro", PointerAlignment.Top),
                .. SlowDown(),
            ]).When("Remind", new Timeout(Patience)),
            InRace("Remind", [new ClearControlsGroups(), new ShowNitroTutorialScreen(showTextHint: true, showFade: false), .. SpeedUp()])
                .When("Leave him be", new Timeout(Patience)),
            InRace("Leave him be", new HideNitroTutorialScreen()),
            new FlowState(Learnt, [new TrackTutorialStep("fired"), new ClearControlsGroups(), new HideNitroTutorialScreen(), .. SpeedUp()]).Ends(true),
            GivingUp());

        static FlowState InRace(string name, params ActionTask[] actions) => UntilTheFinish(name, actions).When(Learnt, new NitroIsActive());
    }

    static FlowGraph Tricks()
    {
        return new(
        [
            Grid(then: "Ramp 1"),
            .. Attempt(1, next: "Ramp 2"),
            .. Attempt(2, next: "Leave him be"),
            InRace("Leave him be"),
            new FlowState(Learnt, [new TrackTutorialStep("trick"), new ClearControlsGroups(), new HideTrickTutorialScreen(), .. SpeedUp()]).Ends(true),
            GivingUp(),
        ]);

        static FlowState[] Attempt(int number, string next) =>
        [
            InRace($"Ramp {number}").When($"Jump {number}", new TrickRampTriggeredCondition()),
            InRace($"Jump {number}").When($"Hint {number}", new PlayerIsFlying()),
            InRace($"Hint {number}", [new TrackTutorialStep("hint"), new ShowTrickTutorialScreen(true, true), .. SlowDown(Standstill, 0)])
                .When($"Go {number}", new TrickStartedCondition()).When($"Go {number}", new Timeout(ReadersPatience)),
            InRace($"Go {number}", [new HideTrickTutorialScreen(), .. SpeedUp(0.1f)]).Then(next),
        ];

        static FlowState InRace(string name, params ActionTask[] actions) => UntilTheFinish(name, actions).When(Learnt, new TrickSucceededCondition());
    }

    static FlowState Grid(string then) =>
        new FlowState("Grid", new WaitForRaceStateAction(Initialized), new WaitForRaceStateAction(Started)).Then(then);

    static FlowState UntilTheFinish(string name, ActionTask[] actions) =>
        new FlowState(name, actions).When(GiveUp, new RaceStateIs(Started) { Invert = true });

    static FlowState GivingUp() => new FlowState(GiveUp, new ClearControlsGroups()).Ends(false);

    static ActionTask[] SlowDown(float timeScale = SlowMotion, float blend = Blend) =>
        [new MusicToLowpassState(Blend), new ChangeTimeScale(timeScale, blend)];

    static ActionTask[] SpeedUp(float blend = Blend) => [new MusicToDefaultState(Blend), new ChangeTimeScale(1, blend)];

    static HighlightControl Highlight(string id, PointerAlignment from) =>
        new($"^{id}$") { Settings = new HighlightSettings { PointerAlignment = from, UsePointerRectOffset = true } };
}
