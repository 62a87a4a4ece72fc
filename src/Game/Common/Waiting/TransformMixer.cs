using Dova.Engine;

namespace Dova.Helpers;

/// <summary>Keeps its object between two others: at the first with a weight of 0, at the second with 1.</summary>
public sealed class TransformMixer : Component
{
    public Transform? sourceA, sourceB;
    public float weight;

    protected override void OnCreate()
    {
        if (sourceA != null && sourceB != null)
            return;
        Log.Warning($"[TransformMixer] Sources not assigned on {Owner.Name}", this);
        Enabled = false;
    }

    protected override void OnLateUpdate()
    {
        var share = Numbers.Clamp01(weight);
        Transform.SetPose(Vector3.Lerp(sourceA!.Position, sourceB!.Position, share), Quaternion.Slerp(sourceA.Rotation, sourceB.Rotation, share));
    }
}
