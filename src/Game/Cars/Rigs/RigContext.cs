using Dova.CarPhysics;
using Dova.Engine;
using Dova.Engine.Animation;

namespace Dova.Core.Cars;

/// <summary>What the features of a rig may use.</summary>
public sealed class RigContext
{
    /// <summary>What is only seen has dice of its own: a race must go the same way whoever watches it.</summary>
    public static RandomSource Dice { get; } = new(7);

    public required VehicleRig Rig { get; init; }
    public required VehicleRigViewModel ViewModel { get; init; }
    public required CarController Car { get; init; }
    public required CarTrackController Track { get; init; }

    /// <summary>Of the vehicle, unless its features move it themselves.</summary>
    public required Animator? Animator { get; init; }
    public required CarNitroSystem Nitro { get; init; }
    public required CarSpeedModifySystem SpeedBoost { get; init; }
    public required RigState State { get; init; }

    /// <summary>Cancelled with the rig.</summary>
    public required CancellationToken DestroyCancellationToken { get; init; }

    public bool IsBoosting => SpeedBoost.IsBoosting.Value || Nitro.IsBoosting.Value;

    public bool IsAccelerating => Car.AccelerationInput > 0;
}
