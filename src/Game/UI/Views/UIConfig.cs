using Dova.Engine;

namespace Dova.UI;

public sealed class UIConfig : Asset
{
    /// <summary>Where the templates of the views lie, each under the name of its class.</summary>
    public string ViewsResourcePath = ViewTemplateAttribute.Folder;
}
