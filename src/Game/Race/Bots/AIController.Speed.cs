using Dova.Engine;

namespace Dova.Core.Cars;

public sealed partial class AIController
{
    float targetBoost;
    float dampBoostVelocity;
    float maxSpeedUpdateCooldown;
    float distanceToFinishModeThresh;

    /// <summary>As a share of the car's top speed, when he last chased the player, or rode for a jump, in his own race.</summary>
    float pursuitPace;

    /// <summary>What he has added to the car's top speed.</summary>
    float currentSpeedBoost;

    /// <summary>How much faster than the car's own top speed he rides, as a share of it; below 0 slower.</summary>
    public float CurrentBoost { get; private set; }

    bool IsPreparingJump => !CarTrackController!.UseFreeFly && CarTrackController.CurrentTrackPoint.DistanceToJump < Config!.JumpPrepareDistance;

    /// <summary>Chooses a speed that keeps the race with the player close.</summary>
    void FollowPlayer(float frame)
    {
        var isPreparingJump = IsPreparingJump;
        var isFinishing = selfData!.DistanceToFinish <= distanceToFinishModeThresh && distanceToPlayer < 0;
        var ridesOwnRace = selfData.DistanceToFinish < Config!.OwnPaceDistanceToFinish;
        if (!isPreparingJump && !isFinishing && !ridesOwnRace && maxSpeedUpdateCooldown > 0)
        {
            maxSpeedUpdateCooldown -= frame;
            return;
        }
        var finishFactor = isFinishing ? Config.FinishDistanceSpeedGain.Evaluate(selfData.DistanceToFinish) * Config.FinishSpeedGainMultiplier : 1;
        var guess = ridesOwnRace
            ? Math.Max(0, distanceToPlayer - Config.CompanyDistance)
            : distanceToPlayer + Config.OpponentDistanceRandom.Value;
        targetBoost = finishFactor * Config.OpponentDistanceSpeedGain.Evaluate(guess) * Config.OpponentSpeedGainMultiplier - 1;
        if (!ridesOwnRace)
            pursuitPace = 0;
        else if (distanceToPlayer > 0)
            pursuitPace = 1 + CurrentBoost;
        else
        {
            if (isPreparingJump)
                pursuitPace = Math.Max(pursuitPace, 1 + CurrentBoost);
            targetBoost = Math.Max(targetBoost, Config.OwnPaceKept * pursuitPace - 1);
        }
        maxSpeedUpdateCooldown = Config.OpponentSpeedUpdateCooldown.Value;
        if (!isPreparingJump)
            return;
        targetBoost = Config.JumpPrepareSpeedBoostRange.Clamp(targetBoost);
        maxSpeedUpdateCooldown -= frame;
    }

    void ApplyBoost(float frame)
    {
        CurrentBoost = Smooth.Damp(CurrentBoost, targetBoost, ref dampBoostVelocity, Config!.SpeedChangeDamping, frame);
        var car = selfData!.CarController;
        var wanted = car.MaxSpeed * CurrentBoost;
        car.MaxSpeedBoost += wanted - currentSpeedBoost;
        currentSpeedBoost = wanted;
    }

    void OnPlayerNitroChanged(bool isBoosting)
    {
        if (distanceToPlayer >= Config!.OpponentBoosReactionDistance)
            LetPlayerGo();
    }

    void OnPlayerBoostChanged(bool isBoosting) => LetPlayerGo();

    /// <summary>The player shall feel that his boost is worth something: nobody who was sped up keeps up with it.</summary>
    void LetPlayerGo()
    {
        if (!UpdateBehaviour)
            return;
        targetBoost = Math.Min(CurrentBoost, 0);
        maxSpeedUpdateCooldown = Config!.OpponentNitroBoostSpeedResetCooldown.Value;
    }
}
