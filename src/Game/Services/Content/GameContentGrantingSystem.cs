namespace Dova.GameContent;

/// <summary>The one way in which the player is given anything. Content that no processor takes is dropped.</summary>
public sealed class GameContentGrantingSystem(IReadOnlyList<IGameContentProcessor> processors) : IGameContentHandler
{
    public bool CanGrant(IGameContent content) => processors.Any(processor => processor.Accepts(content));

    public void Process(IGameContent? content, string? source)
    {
        foreach (var processor in processors)
            if (processor.TryProcess(content, this, source))
                return;
    }

    public void Process(IEnumerable<IGameContent?>? contents, string? source)
    {
        foreach (var content in contents ?? [])
            Process(content, source);
    }
}
