namespace Dova.EntryPoint;

/// <summary>The stages of the start-up, in the order in which they run.</summary>
public enum EntryPointLoadStage : byte
{
    Prepare,
    BeforeZalbo,

    /// <summary>The publisher's SDK has reported, or the wait for it is over: remote configuration is applied.</summary>
    AfterZalbo,
    BeforeSaveLoad,

    /// <summary>Every savable has its state.</summary>
    AfterSaveLoad,
    BeforeLevelLoad,
    AfterLevelLoad,
    BeforeGame,
}
