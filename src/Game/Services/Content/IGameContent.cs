using Dova.Engine;

namespace Dova.GameContent;

/// <summary>Describes a gift. What granting it means is up to its <see cref="IGameContentProcessor"/>.</summary>
[NamedInJson]
public interface IGameContent;

/// <summary>Gives content to the player. The source is the reason for it, which analytics reports.</summary>
public interface IGameContentHandler
{
    void Process(IGameContent? content, string? source);

    void Process(IEnumerable<IGameContent?>? contents, string? source);
}

public interface IGameContentProcessor
{
    /// <summary>Whether the content is of its kind. Changes nothing.</summary>
    bool Accepts(IGameContent? content);

    /// <summary>True when the content was of its kind and is granted.</summary>
    bool TryProcess(IGameContent? content, IGameContentHandler context, string? source);
}

/// <summary>Base of all processors; its type argument says which kind it grants.</summary>
public abstract class GameContentProcessor<T> : IGameContentProcessor where T : IGameContent
{
    public bool Accepts(IGameContent? content) => content is T;

    public bool TryProcess(IGameContent? content, IGameContentHandler context, string? source)
    {
        if (content is not T own)
            return false;
        Process(own, context, source);
        return true;
    }

    protected abstract void Process(T content, IGameContentHandler context, string? source);
}
