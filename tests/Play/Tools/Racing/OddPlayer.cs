/*
 * Rides with stick and throttle drawn from the caller's function, and checks the cars after every
 * frame. When a window other than a riding one shows, he goes on to the next grid, until the time
 * is up. Then he holds straight on at full throttle and must complete one more race. A failed
 * check sticks, but the ride still runs to its end.
 */
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Inputs;

namespace Dova.Play.Racing;

/// <summary>Somebody who plays in no sensible way. The race must bear it, and go on when he comes to his senses.</summary>
static class OddPlayer
{
    const float ChangeEvery = 0.7f, FurtherEvery = 10, TimeToFinish = 150;

    /// <param name="choose">His stick to the side and his throttle.</param>
    /// <param name="further">What he does now and then.</param>
    public static string Ride(TestGame game, float seconds, Func<RandomSource, Vector2> choose, Action<TestGame>? further, out bool isGood)
    {
        var dice = new RandomSource(3);
        game.Load(LevelFiles.Names.First());
        TestGame.Steer(0, 1);
        TestGame.RunUntil(() => false, 1);
        var races = game.Levels.CompletedCount.Value;
        // Already past, so the first wish comes in the first frame, while the first further act
        // waits 10 s.
        var nextChange = 0.0;
        var nextFurther = Time.Now + FurtherEvery;
        isGood = true;
        for (var end = Time.Now + seconds; Time.Now < end;)
        {
            if (Time.Now >= nextChange)
            {
                nextChange = Time.Now + ChangeEvery;
                var wish = choose(dice);
                TestGame.Steer(wish.X, wish.Y);
            }
            if (further != null && Time.Now >= nextFurther)
            {
                nextFurther = Time.Now + FurtherEvery;
                further(game);
            }
            FrameLoop.RunFrames(1, TestGame.Frame);
            if (game.Window is not (null or IRidingWindow))
            {
                TestGame.Steer(0, 0);
                game.GoToNextGrid();
            }
            // An empty grid passes, as TrueForAll holds for no cars.
            isGood &= game.Cars.Length is 0 or 6 && Array.TrueForAll(game.Cars, IsSomewhere);
        }
        races = game.Levels.CompletedCount.Value - races;

        TestGame.Steer(0, 1);
        // Read afresh, so that races completed during the odd riding don't count as this one.
        var completed = game.Levels.CompletedCount.Value;
        isGood &= TestGame.RunUntil(() => game.Levels.CompletedCount.Value > completed, TimeToFinish);
        return isGood ? $"finishes {races} races, and one when he rides on" : $"breaks it after {races} races";
    }

    /// <summary>
    /// NaN fails both tests: it compares as false, and one such component spoils the whole length.
    /// </summary>
    static bool IsSomewhere(CarScope car) => Vector3.Distance(car.Transform.Position, default) < 5000
        && float.IsFinite(car.Resolve<CarTrackController>().TrackPosition.Length());
}
