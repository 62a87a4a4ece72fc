namespace Dova.Engine;

/// <summary>A file of the content that nothing can stand in for is broken or missing. The message is for whoever can mend it.</summary>
public class ContentException(string message) : Exception(message)
{
    /// <summary>It is logged once, however many callers it brings down.</summary>
    internal bool IsLogged { get; set; }
}
