using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Dova.Engine;

/// <summary>
/// For work that nobody waits for: it gets what all others leave of the processors. On Linux a low priority isn't enough. The drawing threads
/// of a software driver wake many times in a frame, and each would first wait for the end of a slice.
/// </summary>
static class SpareTime
{
    /// <summary>As in sched.h.</summary>
    const int OnlyWhenIdle = 5;

    /// <summary>For the calling thread, and those that it starts.</summary>
    public static void Use()
    {
        if (OperatingSystem.IsLinux())
            Limit(thread: 0);
        else
            Thread.CurrentThread.Priority = ThreadPriority.Lowest;
    }

    /// <summary>For a program that has just begun.</summary>
    public static void Use(Process program)
    {
        if (OperatingSystem.IsLinux())
            Limit(program.Id);
        else
            program.PriorityClass = ProcessPriorityClass.Idle;
    }

    static void Limit(int thread) => sched_setscheduler(thread, OnlyWhenIdle, 0);

    [DllImport("libc")]
    static extern int sched_setscheduler(int thread, int policy, in int priority);
}
