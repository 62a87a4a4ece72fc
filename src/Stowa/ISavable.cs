namespace Stowa;

/// <summary>Something whose state outlives the program. It owns its own fields of the record.</summary>
public interface ISavable<T> where T : ISaveData
{
    /// <summary>Takes its state out of the record, which may be a fresh one with every field at its default.</summary>
    void Load(T saveData);

    /// <summary>
    /// Writes its own fields and leaves all others alone. The record goes to the disk while the game goes on: a list that the savable
    /// keeps is written as a copy.
    /// </summary>
    void Save(ref T saveData);
}
