namespace Dova.Common;

/// <summary>A line of text that a developer's tool shows beside a thing.</summary>
public interface IDebugEditorInfoProvider
{
    string Info { get; }
}
