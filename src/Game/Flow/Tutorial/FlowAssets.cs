/*
 * Loads a tutorial's template, copies it and hands out the copy's controller; the two sealed
 * classes only fix which kind of controller the template must carry. A reference that loads
 * nothing ends in a ContentException.
 */
using Dova.Engine;
using Dova.ResourcesManagement;

namespace Dova.Tutorial;

/// <summary>A tutorial that is a copy of a template, and outlives the levels.</summary>
public abstract class TemplateFlowAsset<T> : ITutorialFlowAsset where T : Component, ITutorialFlowController
{
    public ResourceReference<T> Resource = null!;

    public ITutorialFlowController Create()
    {
        var flow = Templates.Instantiate(Resource.Load() ?? throw new ContentException($"There is no tutorial '{Resource.resourcePath}'."));
        // The copy ends with its controller's Dispose, which destroys the owner, and not with a
        // level's scene.
        Scenes.Move(flow.Owner, Scenes.Persistent);
        return flow;
    }
}

public sealed class FSMFlowAsset : TemplateFlowAsset<FSMFlowController>;

public sealed class ComponentFlowAsset : TemplateFlowAsset<ComponentFlowController>;
