/*
 * Draws at take-off how many tricks a rival tries and queues that many random directions; the base
 * class starts the first at once and goes on to the next when one finishes.
 */
using Dova.Engine;
using Dova.Inputs;

namespace Dova.Core.Cars;

/// <summary>A rival's tricks: he makes up his mind at each take-off.</summary>
public sealed class BotDispatchTricksController(BotTricksConfig config) : BaseDispatchTricksController(config.Bindings, AutoTricksBufferDuration)
{
    const int Directions = 4;

    BotTricksConfig tricksConfig = config;

    public void OverrideTricksConfig(BotTricksConfig overrideConfig) => (tricksConfig, Bindings) = (overrideConfig, overrideConfig.Bindings);

    protected override void TickDispatch(bool isGrounded) { }

    protected override void OnTakeoff()
    {
        if (IsHop)
            return;
        // The thresholds are cumulative and must rise from three tricks to one: with 0.1, 0.3 and
        // 0.6, a draw of 0.2 gives two.
        var draw = RandomSource.Shared.Next();
        var count = draw < tricksConfig.ThreeTrickProbability ? 3
            : draw < tricksConfig.TwoTrickProbability ? 2
            : draw < tricksConfig.OneTrickProbability ? 1
            : 0;
        for (var i = 0; i < count; i++)
            InputBuffer.Push((SwipeDirection)RandomSource.Shared.Range(0, Directions));
        // Comes after the pushes, since it takes the first direction from the buffer.
        base.OnTakeoff();
    }
}
