using Dova.Engine;

namespace Dova.Tutorial;

/// <summary>One run of a tutorial. Disposing ends it.</summary>
public interface ITutorialFlowController : IDisposable
{
    /// <param name="onFinish">Told whether the player has learnt it.</param>
    void Run(Action<bool> onFinish);
}

[NamedInJson]
public interface ITutorialFlowAsset
{
    ITutorialFlowController Create();
}
