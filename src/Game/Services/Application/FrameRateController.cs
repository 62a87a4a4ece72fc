using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.AppUtils;

/// <summary>Asks for the usual frame rate. The window keeps it by real time, and leaves it to the screen where that sets the pace.</summary>
public sealed class FrameRateController : IInitializable
{
    const int FrameRateLimit = 61;

    public void Initialize() => App.TargetFrameRate = FrameRateLimit;
}
