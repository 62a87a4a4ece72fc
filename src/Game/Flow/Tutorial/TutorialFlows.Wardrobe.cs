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
            new FlowState("Grid", new WaitForRaceStateAction(TutorialRaceState.Initialized)).Then("Wait for the menu"),
            new FlowState("Wait for the menu")
                .When(Learnt, new AnyWardrobeItemBought())
                .When(GiveUp, new AnyWardrobeItemAffordable { Invert = true })
                .When(GiveUp, new RaceStateIs(TutorialRaceState.Initialized) { Invert = true })
                .When("Begin", new ControlIsActive("MainMenu/LockerRoom"), new ControlIsActive("RaceStart")),
            new FlowState("Begin", new InputControllerAction(false), new LockerRoomScreenStateAction(true), new ShowFadeScreen()).Then("Open"),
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

        static FlowState Step(string name, string caption, string control, PointerAlignment from) => new FlowState(name,
                new TrackTutorialStep(caption),
                new ShowControl(TutorialFadeScreen.Caption(caption)),
                Highlight(control, from),
                new WaitForControlAction($"^{control}$"),
                new ClearControlsGroups())
            .When(Learnt, new ControlWasUsed(TutorialFadeScreen.Skip))
            .When(GiveUp, new Timeout(LockedAtMost));
    }
}
