using Stowa;

namespace Dova.Persistence;

/// <summary>
/// Keeps part of the saved game. The save manager gets everything that the game scope exposes as this interface; a service
/// that is only an <see cref="ISavable{T}"/> is never saved.
/// </summary>
public interface ISavable : ISavable<SaveData>;
