using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Shaders;

/// <summary>Tells all shaders the time that slow motion leaves alone.</summary>
public static class UnscaledTimeUpdater
{
    static readonly ShaderProperty UnscaledTimeID = ShaderProperty.Of("_UnscaledTime");

    // Before all animation is right after the last update.
    [RunAtStart(StartMoment.AfterFirstScene)]
    static void Install() => FrameLoop.Add(FramePhase.Animation, Update, int.MinValue);

    static void Update() => ShaderGlobals.Properties.Set(UnscaledTimeID, (float)Time.UnscaledNow);
}
