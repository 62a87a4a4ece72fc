using Dova.Engine;

namespace Dova.Subscenes;

/// <summary>A scene that is loaded beside the level.</summary>
public sealed class SceneConfig : Asset
{
    public string SceneName = "";
}
