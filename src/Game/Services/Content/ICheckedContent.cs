namespace Dova.GameContent;

/// <summary>A piece of configuration, at any depth of its file, with rules of its own. The content check calls it.</summary>
public interface ICheckedContent
{
    void Check(IContentCheck check);
}

public interface IContentCheck
{
    /// <summary>The fault is reported with the file and the entry that is being checked.</summary>
    void Require(bool holds, string fault);

    /// <summary>A service of the running game, to look up what the entry refers to.</summary>
    T Resolve<T>() where T : class;
}

/// <summary>Marks rewards that are paid again and again. Nothing that can be had only once belongs among them.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RepeatedRewardAttribute : Attribute;

/// <summary>Content that can be had only once.</summary>
public interface IUnlockContent : IGameContent;
