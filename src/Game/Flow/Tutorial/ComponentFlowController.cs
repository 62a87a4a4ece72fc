using Dova.Engine;

namespace Dova.Tutorial;

/// <summary>Base of tutorials that are written as code. One that goes before it has finished has failed.</summary>
public abstract class ComponentFlowController : Component, ITutorialFlowController
{
    Action<bool>? onFinish;
    bool isFinished;

    public void Run(Action<bool> finishHandler)
    {
        onFinish = finishHandler;
        Run();
    }

    public virtual void Dispose()
    {
        Finish(false);
        Owner.Destroy();
    }

    protected abstract void Run();

    protected void Finish(bool success)
    {
        if (isFinished)
            return;
        isFinished = true;
        onFinish?.Invoke(success);
    }

    protected override void OnDestroy() => Finish(false);
}
