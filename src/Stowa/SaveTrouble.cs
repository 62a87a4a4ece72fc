namespace Stowa;

/// <summary>What the player has to be told about the save.</summary>
public enum SaveTrouble
{
    /// <summary>It couldn't be read and lies under another name now; the game begins anew.</summary>
    SetAside,

    /// <summary>Not all of it could be taken over; a copy holds it as it was.</summary>
    CopyKept,
    NotWritten,
}

/// <summary>The save is there but can't be opened now, as when another program holds it. That doesn't make it a damaged one.</summary>
public sealed class SaveUnavailableException(string path, Exception cause)
    : IOException($"The save {path} can't be opened. Another program may be using it.", cause);
