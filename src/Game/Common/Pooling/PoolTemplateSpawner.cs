using Dova.Engine;

namespace EasyPooling;

/// <summary>Takes instances of one template from the pool.</summary>
public sealed class PoolTemplateSpawner : Component
{
    public PoolableBehaviour? template;

    /// <summary>Instances appear here and stay behind; otherwise they become children and keep their own place.</summary>
    public bool worldSpace;

    /// <summary>So many are made beforehand, for all who take from the same template.</summary>
    public int ready;

    public PoolableBehaviour? Spawn() => worldSpace
        ? PoolingSystem.Pool(template, Transform.Position, Transform.Rotation)
        : PoolingSystem.Pool(template, Transform, worldPosStays: true);

    public void Spawn(Vector3 worldPosition) => PoolingSystem.Pool(template, worldPosition, Quaternion.Identity);

    protected override void OnCreate() => PoolingSystem.Preload(template, ready);
}
