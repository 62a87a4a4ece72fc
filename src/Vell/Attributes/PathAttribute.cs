namespace Vell.Utils;

/// <summary>Tells authoring tools where to list a view model.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PathAttribute(string path) : Attribute
{
    /// <summary>The screen or feature that the view model belongs to.</summary>
    public string Path => path;
}
