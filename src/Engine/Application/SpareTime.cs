using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Dova.Engine;

/// <summary>
/// For programs that nobody waits for: they get what all others leave of the processors. On Linux a low priority isn't enough. The drawing
/// threads of a software driver wake many times in a frame, and each would first wait for the end of a slice. The game's own threads must not
/// work like this: whatever they hold meanwhile, it would wait for.
/// </summary>
static class SpareTime
{
    /// <summary>As in sched.h.</summary>
    const int OnlyWhenIdle = 5;

    /// <summary>For a program that has just begun.</summary>
    public static void Use(Process program)
    {
        if (OperatingSystem.IsLinux())
            sched_setscheduler(program.Id, OnlyWhenIdle, 0);
        else
            program.PriorityClass = ProcessPriorityClass.Idle;
    }

    [DllImport("libc")]
    static extern int sched_setscheduler(int process, int policy, in int priority);
}
