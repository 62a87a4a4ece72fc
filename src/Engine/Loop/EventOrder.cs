namespace Dova.Engine;

/// <summary>The places in <see cref="FramePhase.Events"/>. Whoever names none comes when the controls know what was pressed.</summary>
static class EventOrder
{
    /// <summary>The system tells what has happened.</summary>
    public const int Window = -1000;

    /// <summary>What was reported acts on controls and on the interface below the pointer.</summary>
    public const int Devices = -100;

    /// <summary>Hovering, selection and presses that last follow what was reported.</summary>
    public const int Interface = 100;
}
