namespace Dova.Core.Cars;

/// <summary>Makes a rider push off now and then although he needn't: he rests for a while, then pushes for a while.</summary>
struct PushCycle
{
    float pushTime, restTime;

    /// <summary>Gives whether he pushes now. Both ranges are seconds.</summary>
    public bool Advance(float seconds, Vector2 duration, Vector2 cooldown)
    {
        if (pushTime > 0)
            pushTime -= seconds;
        else if (restTime > 0 && (restTime -= seconds) <= 0)
            pushTime = RigContext.Dice.Range(duration.X, duration.Y);
        if (pushTime <= 0 && restTime <= 0)
            restTime = RigContext.Dice.Range(cooldown.X, cooldown.Y);
        return pushTime > 0;
    }
}
