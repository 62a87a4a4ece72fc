using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.AppUtils;

/// <summary>
/// Asks for as many frames as the screen shows: one of 144 Hz gets them all. Where the screen doesn't set the pace, the usual rate is the limit.
/// </summary>
public sealed class FrameRateController : IInitializable
{
    const int FrameRateLimit = 61;

    /// <summary>The limit lies a little above the screen's rate, which is kept by the screen itself.</summary>
    public void Initialize() => App.TargetFrameRate = Math.Max(FrameRateLimit, (int)MathF.Ceiling(Screen.RefreshRate) + 1);
}
