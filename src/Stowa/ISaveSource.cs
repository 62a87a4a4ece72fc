namespace Stowa;

/// <summary>Where saves lie.</summary>
public interface ISaveSource
{
    /// <summary>The last save, or null when there is none that can be read.</summary>
    SaveObject? Load();

    /// <summary>Replaces the last save. False when that failed; any thread may ask for it.</summary>
    bool Save(SaveObject save);

    /// <summary>Keeps a copy of a save that could not be read whole, before a later one takes its place.</summary>
    void KeepCopy() { }
}
