/*
 * Tells whether the player is inside a box ahead of the rival, measured in track coordinates, so
 * that bends in the road don't matter. Initialize hands over both cars; while either is null,
 * Check finds nothing.
 */
using Dova.CarPhysics;

namespace Dova.Core.Cars;

/// <summary>Notices the player close ahead.</summary>
public sealed class PlayerSensor(AIPlayerSensorConfig config)
{
    CarTrackController? selfTrackController;
    CarTrackController? playerTrackController;

    public void Initialize(CarTrackController? selfTrackController, CarTrackController? playerTrackController) =>
        (this.selfTrackController, this.playerTrackController) = (selfTrackController, playerTrackController);

    public bool Check(out Vector3 playerTrackPosition)
    {
        playerTrackPosition = Vector3.Zero;
        if (selfTrackController == null || playerTrackController == null)
            return false;
        // Filled in even when the answer is false.
        playerTrackPosition = playerTrackController.TrackPosition;
        var ahead = playerTrackPosition - selfTrackController.TrackPosition;
        // With Offset 2 and Size (3, 10), the player counts from 2 to 12 ahead and up to 1.5 to
        // either side, the borders included.
        return config.Offset <= ahead.Z && ahead.Z <= config.Offset + config.Size.Y && MathF.Abs(ahead.X) <= config.Size.X / 2;
    }
}
