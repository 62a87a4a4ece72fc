/*
 * Looks for interface elements lying over chosen points of the player's rider in the locker room,
 * in a race and on the finish screen. Check plays one game through these places in turn, and the
 * local Look projects the points through the main camera and asks what the current window has at
 * those pixels. Screens.InEveryShape repeats that for each screen shape.
 */
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Rendering;
using Dova.Play.Filming;
using Dova.UI;

namespace Dova.Play.Scenarios;

/// <summary>On screens of every shape nothing covers the player's rider while he tries on clothes, races and rolls out.</summary>
static class RiderInSight
{
    /// <summary>
    /// Points in the space of the transform given to Look, so they follow the rider as it moves and
    /// turns.
    /// </summary>
    static readonly Vector3[] ChestAndHead = [new(0, 1.1f, 0), new(0, 1.5f, 0)];
    static readonly Vector3[] RearWheel = [new(0, 0.1f, -0.7f), new(0, 0.3f, -0.7f)];

    public static void Check(Report report)
    {
        using var game = new TestGame(save: TestGame.After(10));
        game.Click("LockerRoom tab");
        game.WaitFor<LockerRoomScreen>();
        game.Click("Top");
        TestGame.Run(1);
        Look("locker room", game.Resolve<LockerRoomScreenViewModel>().CharacterRotatorTable.Value, ChestAndHead);

        var race = new FilmedRace(game, "Harbour");
        var bike = game.Player.Resolve<VehicleRigController>().ActiveVehicleRig!.Transform;
        race.Ride(5);
        Look("race", bike, RearWheel);
        Devices.ReleaseAll();
        TestGame.End(game.Race.Resolve<RaceSystem>(), place: 4);
        game.WaitFor<FinishScreen>(20);
        TestGame.Run(2);
        Look("finish", bike, ChestAndHead);

        void Look(string place, Transform rider, Vector3[] parts)
        {
            var view = ((Component)game.Window!).Owner;
            // The points are projected anew for each shape, as the size of the screen changes
            // their pixels. Only the first thing found is told per shape.
            var faults = Screens.InEveryShape(() => parts
                .Select(part => CameraComponent.Main!.WorldToScreenPoint(Vector3.Transform(part, rider.LocalToWorld)).AsVector2())
                .SelectMany(pixel => ScreenCheck.WhatLiesAt(view, pixel)).FirstOrDefault());
            report.Check($"{place}: what covers the rider", faults.Length == 0 ? "nothing" : string.Join(", ", faults), faults.Length == 0);
        }
    }
}
