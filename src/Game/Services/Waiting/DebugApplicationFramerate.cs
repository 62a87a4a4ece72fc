using Dova.Engine;

namespace Dova.AppUtils;

/// <summary>Asks for a frame rate of its own, to try how the game feels on other machines.</summary>
public sealed class DebugApplicationFramerate : Component
{
    public int targetFramerate;

    protected override void OnCreate() => App.TargetFrameRate = targetFramerate;
}
