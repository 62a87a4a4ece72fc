using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.World;

/// <summary>It is night while one of these is in the scene. It tells the road which lamps shine on it.</summary>
[ExecutionOrder(UpdateOrder.Following)]
sealed class Nightfall : Component
{
    /// <summary>Street lamps that throw this much light mean that the day is over.</summary>
    public const float LampLight = 0.5f;

    /// <summary>For each place that road.frag has for a lamp.</summary>
    static readonly ShaderProperty[] Places = [.. Enumerable.Range(0, 8).Select(i => ShaderProperty.Of($"_Headlamp{i}"))];

    /// <summary>So deep that it reaches no road.</summary>
    static readonly Vector4 Nowhere = new(0, -10_000, 0, 0);

    static int count;

    public static bool HasCome => count > 0;

    protected override void OnEnable() => count++;

    protected override void OnLateUpdate()
    {
        if (Quality.Level == 0 || CameraComponent.Main is not { } camera)
            return;
        var (eye, lamps) = (camera.Transform.Position, Headlamps.All);
        foreach (var lamp in lamps)
            lamp.FromCamera = Vector3.DistanceSquared(lamp.Transform.Position, eye);
        lamps.Sort(static (one, other) => one.FromCamera.CompareTo(other.FromCamera));
        for (var i = 0; i < Places.Length; i++)
            ShaderGlobals.Properties.Set(Places[i], i < lamps.Count ? lamps[i].Beam : Nowhere);
    }

    protected override void OnDisable() => count--;
}
