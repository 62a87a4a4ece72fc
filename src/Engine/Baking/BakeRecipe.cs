namespace Dova.Engine.Baking;

/// <summary>
/// Art that takes long to make, so that it is made once and kept as a file. The file is made anew when something it rests on changes: the
/// values in the recipe (spell lists out as text), <see cref="Files"/>, <see cref="Parts"/>, or its number in the <see cref="ArtRecord"/>.
/// </summary>
/// <param name="Name">A path below the folder of baked art, one for each set of values.</param>
public abstract record BakeRecipe(string Name)
{
    /// <summary>Files that are read while making it.</summary>
    protected internal virtual IEnumerable<string> Files => [];

    /// <summary>Other art that it is made from.</summary>
    protected internal virtual IEnumerable<BakeRecipe> Parts => [];

    /// <summary>True for art that only a part of the game needs: a start doesn't wait for it.</summary>
    public virtual bool CanWait => false;

    /// <summary>True for art that is read from its file bit by bit, and so is stored as it is written.</summary>
    internal virtual bool IsStreamed => false;

    /// <summary>Makes the content of streamed art smaller, for a game that is handed to others.</summary>
    internal virtual byte[] Shrink(byte[] content) => content;

    /// <summary>Gives the content back, near enough.</summary>
    internal virtual byte[] Restore(byte[] shrunk) => shrunk;

    internal abstract object MakeAny();

    internal abstract void WriteAny(object art, BinaryWriter writer);

    internal abstract void MeasureAny(object art, ArtMeasure measure);
}

/// <summary>A recipe for one kind of thing, and how a file holds it.</summary>
public abstract record BakeRecipe<T>(string Name) : BakeRecipe(Name) where T : class
{
    /// <summary>Must give the same result each time, on any thread.</summary>
    protected abstract T Make();

    protected abstract void Write(T art, BinaryWriter writer);

    protected internal abstract T Read(BinaryReader reader);

    /// <summary>Says what of it can be seen, where that isn't what is written.</summary>
    protected virtual void Measure(T art, ArtMeasure measure) => Write(art, measure);

    internal sealed override object MakeAny() => Make();

    internal sealed override void WriteAny(object art, BinaryWriter writer) => Write((T)art, writer);

    internal sealed override void MeasureAny(object art, ArtMeasure measure) => Measure((T)art, measure);
}

/// <summary>Lists recipes that are baked ahead of time. Any class with this interface is found.</summary>
public interface IRecipeBook
{
    /// <summary>What the build bakes ahead of time.</summary>
    IEnumerable<BakeRecipe> Recipes { get; }
}
