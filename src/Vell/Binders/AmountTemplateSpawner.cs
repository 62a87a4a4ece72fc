using Dova.Engine;
using Vell.Pooling;

namespace Vell;

/// <summary>Keeps as many copies of a template as a number says. They stay while the spawner is disabled.</summary>
public sealed class AmountTemplateSpawner : ComponentBinder
{
    const int PreparedCopies = 3;

    /// <summary>How many copies there are; none below zero.</summary>
    public BindingInfo amount = BindingInfo.Variable<int>();

    /// <summary>The parent of the copies; the spawner's own object when left out.</summary>
    public SceneObject? container;

    /// <summary>What is copied.</summary>
    public SceneObject template = null!;

    /// <summary>Without a pool, copies are made and destroyed.</summary>
    public ObjectPool? pool;

    readonly Stack<SceneObject> currentItems = new();

    protected override void OnCreate()
    {
        base.OnCreate();
        pool?.CreatePool(template, PreparedCopies);
        RegisterVariable<int>(amount).OnChanged(OnAmountChanged);
    }

    void OnAmountChanged(int count)
    {
        while (currentItems.Count < count)
            currentItems.Push(pool != null
                ? pool.Spawn(template, container ?? Owner, false)!
                : Templates.Instantiate(template, container ?? Owner));
        while (currentItems.Count > Math.Max(count, 0))
            if (pool != null)
                pool.Recycle(currentItems.Pop());
            else
                currentItems.Pop().Destroy();
    }
}
