using Dova.Customization;
using Dova.Engine.Flows;
using Dova.Tutorial.Actions;
using Dova.Tutorial.UI;
using Timeout = Dova.Engine.Flows.Timeout;

namespace Dova.Tutorial;

static partial class TutorialFlows
{
    /// <summary>Real seconds for which the interface stays locked for one step.</summary>
    const float LockedAtMost = 20;

    /// <summary>It asks for a throttle that does nothing yet.</summary>
    const string StartPrompt = "^RaceStart/Prompt$";

    /// <summary>From the grid into the locker room, to the first piece that his stars pay for, and back.</summary>
    static FlowGraph Wardrobe()
    {
        WardrobeItemType[] slots =
        [
            WardrobeItemType.Head, WardrobeItemType.Top, WardrobeItemType.Shoes, WardrobeItemType.Bottom, WardrobeItemType.FaceDetail,
            WardrobeItemType.FaceMask,
        ];
        var choice = new FlowState("Choose a slot");
        foreach (var slot in slots)
            choice.When($"{slot}", new WardrobeItemTypeIsAvailable(slot));

        return new(
        [
            new FlowState("Grid", new WaitForRaceStateAction(TutorialRaceState.Initialized)).Then("Hold him back"),
            // Already behind the load screen: a key that is held would start the race in the grid's first frame.
            OnTheGrid("Hold him back", new InputControllerAction(false), new HideControl(StartPrompt))
                .When("Wait for the menu", new ControlIsActive("RaceStart")),
            OnTheGrid("Wait for the menu").When("Count his stars", new ControlIsActive("MainMenu/LockerRoom")).When(GiveUp, new Timeout(1)),
            new FlowState("Count his stars").When(Learnt, new AnyWardrobeItemBought()).When("Begin", new AnyWardrobeItemAffordable()).Then(GiveUp),
            new FlowState("Begin", new LockerRoomScreenStateAction(true), new ShowFadeScreen()).Then("Open"),
            Step("Open", "open", "MainMenu/LockerRoom", PointerAlignment.Top).Then("Choose a slot"),
            choice.Then(GiveUp),
            .. slots.Select(slot => Step($"{slot}", "tab", $"LockerRoom/{slot}", PointerAlignment.Bottom).Then("Buy")),
            Step("Buy", "buy", "LockerRoom/Buy", PointerAlignment.Top).Then("Admire"),
            new FlowState("Admire", new HideFadeScreen())
                .Then(Learnt, new IsSkipWardrobeLastStep())
                .Then(Learnt, new ControlIsActive("LockerRoom/Head") { Invert = true })
                .Then("Leave", new Timeout(2.5f)),
            new FlowState("Leave", new ShowFadeScreen()).Then("Race"),
            Step("Race", "race", "MainMenu/Game", PointerAlignment.Top).Then(Learnt),
            new FlowState(Learnt, new ClearControlsGroups(), new HideFadeScreen(), new LockerRoomScreenStateAction(false), new InputControllerAction(true))
                .Ends(true),
            GivingUp(),
        ]);

        static FlowState OnTheGrid(string name, params ActionTask[] actions) =>
            new FlowState(name, actions).When(GiveUp, new RaceStateIs(TutorialRaceState.Initialized) { Invert = true });

        static FlowState Step(string name, string caption, string control, PointerAlignment from) => OnTheGrid(name,
                new TrackTutorialStep(caption),
                new ShowControl(TutorialFadeScreen.Caption(caption)),
                Highlight(control, from),
                new WaitForControlAction($"^{control}$"),
                new ClearControlsGroups(),
                new HideControl(StartPrompt))
            .When(Learnt, new ControlWasUsed(TutorialFadeScreen.Skip))
            .When(GiveUp, new Timeout(LockedAtMost));
    }
}
