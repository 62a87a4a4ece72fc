/*
 * Plays the garage visit's part about unlocking a vehicle, from a win to the next grid. Unlock
 * follows the roadmap's bar, the reward and the garage that opens on the new vehicle, then jumps
 * ahead to count the prompts for a name. Reach gets it from screen to screen by Escape, where a
 * way out is offered. The pictures and the helpers for controls come from the rest of the class.
 */
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Garage;
using Dova.PlayerProfile;
using Dova.UI;
using Dova.UI.Rewards;
using Dova.UI.Style;
using Dova.UnlockRoadmap;
using Dova.Vehicles;

namespace Dova.Play.Scenarios;

static partial class GarageVisit
{
    static void Unlock(TestGame game, Report report)
    {
        // The save holds six races, so this is the seventh; it fills the second of the bar's two
        // cells, from 0.5 to 1.
        game.FinishAs(1);
        var bar = Reach<UnlockRoadmapScreen>(game).Owner.GetComponentInChildren<Bar>()!;
        // Has to be read before the bar moves, as the check further down compares it with the
        // half-full state.
        var before = bar.FillAmount;
        // The first picture is the one by which the silhouette is measured.
        game.Picture("roadmap-before");
        Picture(game, "roadmap-before", after: 0.05f);
        game.Expect(() => bar.FillAmount == 1, 3, "full bar");
        Picture(game, "roadmap-after", after: 0.3f);
        report.Check("the bar's cells, and its fill before the step", (bar.Cells, before), bar.Cells == 2 && before == 0.5f);

        game.WaitFor<RewardScreen>();
        Picture(game, "unlock-reward");
        var prize = Scenes.FindComponents<VehiclePreview>().Select(preview => preview.Owner.Name).ToArray();
        report.Check("the reward on its stage", string.Join(' ', prize), prize is ["skateboard_blaze"]);
        Reach<GarageScreen>(game);
        Picture(game, "garage-after-race");
        report.Check("the garage opens on", Shown(), Shown() == "skateboard_blaze" && !Named("Back").Any()
            && game.Resolve<GarageScreenViewModel>().SelectedTab.Value.VehicleType == VehicleType.Skateboard);
        game.GoToNextGrid();
        report.Check("Escape leads on to level", game.Levels.CurrentLevelNumber.Value,
            game.Levels.CurrentLevelNumber.Value == 8 && !IsOnShow<GarageScene>() && game.Player.IsActiveAndEnabled);

        // With 14 races done the next two are the 15th and 16th.
        game.Levels.CompletedCount.Value = 14;
        var prompts = 0;
        for (var race = 0; race < 2; race++)
        {
            game.FinishAs(2);
            var isAsked = false;
            // The callback may see the prompt many times during one passage; the flag makes that
            // count once for the race.
            game.GoToNextGrid(() => isAsked |= game.Window is ProfileNameChangeScreen);
            prompts += isAsked ? 1 : 0;
        }
        report.Check("times asked for a name in races 15 and 16", prompts, prompts == 1);
    }

    /// <summary>Takes the plain way out of the screens before it.</summary>
    static T Reach<T>(TestGame game) where T : Component, Panto.IWindow
    {
        game.Expect(() =>
        {
            // Escape is pressed again at each look, but not while T is open, or it would close the
            // very screen that is wanted.
            if (game.Window is not T && TestGame.Controls().Any(control => control is Button { IsWayOut: true }))
                TestGame.Press(Key.Escape);
            return game.Window is T;
        }, 40, typeof(T).Name);
        return game.WaitFor<T>();
    }
}
