using Dova.Core.Levels;
using Dova.Engine.Flows;
using Dova.Engine.Injection;

namespace Dova.Tutorial.Actions;

/// <summary>Holds for good once something has happened while it was asked.</summary>
public abstract class TrickEventCondition : ConditionTask
{
    [Inject] readonly PlayerTricksProvider tricks = null!;

    bool hasHappened;

    protected PlayerTricksProvider Tricks => tricks;

    protected void Latch() => hasHappened = true;

    protected override bool OnCheck() => hasHappened;
}

public sealed class TrickRampTriggeredCondition : TrickEventCondition
{
    protected override void OnEnable() => Tricks.TrickRampTriggered += Latch;

    protected override void OnDisable() => Tricks.TrickRampTriggered -= Latch;
}

public sealed class TrickStartedCondition : TrickEventCondition
{
    protected override void OnEnable() => Tricks.TrickStarted += Latch;

    protected override void OnDisable() => Tricks.TrickStarted -= Latch;
}

/// <summary>Only what was turned all the way round.</summary>
public sealed class TrickSucceededCondition : TrickEventCondition
{
    protected override void OnEnable() => Tricks.TrickFinished += OnFinished;

    protected override void OnDisable() => Tricks.TrickFinished -= OnFinished;

    void OnFinished(bool isComplete)
    {
        if (isComplete)
            Latch();
    }
}

public sealed class PlayerIsFlying : ConditionTask
{
    [Inject] readonly PlayerTricksProvider tricks = null!;

    protected override bool OnCheck() => tricks.IsInAir;
}
