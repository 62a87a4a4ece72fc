namespace Weftline;

/// <summary>Hears what the track builder creates, changes and destroys, so that an editing host could record it.</summary>
public interface IRacetrackHostServices
{
    void ObjectCreated(object target);
    void DestroyObject(object target);
    void ObjectChanging(object target);
    void SetTransformParent(Transform target, Transform? parent);
    void GenerateSecondaryUVSet(Mesh mesh);
}

public static class RacetrackHostServices
{
    public static IRacetrackHostServices Instance { get; set; } = RuntimeRacetrackHostServices.Instance;
}

/// <summary>The host of the running game: it destroys and parents, and records nothing.</summary>
public sealed class RuntimeRacetrackHostServices : IRacetrackHostServices
{
    public static readonly RuntimeRacetrackHostServices Instance = new();

    public void ObjectCreated(object target) { }

    public void DestroyObject(object target)
    {
        switch (target)
        {
            case SceneObject sceneObject:
                sceneObject.Destroy();
                break;
            case Component component:
                component.Destroy();
                break;
        }
    }

    public void ObjectChanging(object target) { }

    public void SetTransformParent(Transform target, Transform? parent) => target.Owner.SetParent(parent?.Owner);

    public void GenerateSecondaryUVSet(Mesh mesh) { }
}
