namespace Dova.Engine.Physics;

public static partial class PhysicsWorld
{
    static readonly LayerRules LayerRules = new();

    /// <summary>Whether colliders of the two layers touch. All do at first.</summary>
    public static bool DoLayersTouch(int a, int b) => LayerRules.Touch(a, b);

    /// <summary>Switches touching between two layers, also while things lie on each other.</summary>
    public static void SetLayersTouch(int a, int b, bool touch)
    {
        if (LayerRules.Touch(a, b) == touch)
            return;
        LayerRules.Set(a, b, touch);
        foreach (var body in Bodies)
            body.WakeUp();
    }

    internal static bool MayTouch(Collider a, Collider b)
    {
        int layerA = a.Owner.Layer, layerB = b.Owner.Layer;
        return LayerRules.Touch(layerA, layerB)
            && a is { Life: LifeState.Alive, IsResting: false } && b is { Life: LifeState.Alive, IsResting: false }
            && !(a.Body is { } bodyA && bodyA.ExcludeLayers.Contains(layerB))
            && !(b.Body is { } bodyB && bodyB.ExcludeLayers.Contains(layerA));
    }
}
