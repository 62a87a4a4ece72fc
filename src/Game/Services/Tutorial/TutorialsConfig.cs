using Dova.Engine;
using Dova.Restrictions;

namespace Dova.Tutorial;

public sealed class TutorialsConfig : Asset
{
    /// <summary>Of those that are due, the first runs.</summary>
    public TutorialData[] Tutorials = [];
}

public sealed class TutorialData
{
    public string Id = "";
    public bool IsEnabled = true;
    public ITutorialFlowAsset TutorialAsset = null!;
    public IRestriction[]? Restrictions;
}
