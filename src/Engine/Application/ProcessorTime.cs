using System.Globalization;
using System.Runtime.InteropServices;

namespace Dova.Engine;

/// <summary>How busy the machine is with other programs.</summary>
public static class ProcessorTime
{
    static ProcessorTime() => App.Resetting += () => Read = ReadSystem;

    /// <summary>What all programs have taken of all processors, and what this one has, from any moment on. A test may put in its own.</summary>
    public static Func<(TimeSpan All, TimeSpan Own)> Read { get; set; } = ReadSystem;

    /// <summary>The share of all processors that others had since then.</summary>
    public static double OthersSince((TimeSpan All, TimeSpan Own) then, double seconds)
    {
        var now = Read();
        return (now.All - then.All - (now.Own - then.Own)).TotalSeconds / (seconds * Environment.ProcessorCount);
    }

    /// <summary>A clock that is turned by hand isn't disturbed by anybody.</summary>
    static (TimeSpan All, TimeSpan Own) ReadSystem() => Time.Clock is ManualClock ? default : (ReadAll(), Environment.CpuUsage.TotalTime);

    static unsafe TimeSpan ReadAll()
    {
        const int TicksASecond = 100, Idle = 3, WaitingForDisk = 4, Stolen = 7;

        if (OperatingSystem.IsWindows())
            // The idle time is a part of the kernel's.
            return GetSystemTimes(out var idle, out var kernel, out var user) ? new TimeSpan(kernel + user - idle) : default;
        if (OperatingSystem.IsMacOS())
        {
            const int ProcessorLoad = 3, User = 0, System = 1, Nice = 3;
            var count = 4u;
            var ticks = stackalloc uint[(int)count];
            return host_statistics(mach_host_self(), ProcessorLoad, ticks, ref count) == 0
                ? TimeSpan.FromSeconds((ticks[User] + ticks[System] + ticks[Nice]) / (double)TicksASecond) : default;
        }
        if (!File.Exists("/proc/stat"))
            return default;
        var kinds = File.ReadLines("/proc/stat").First().Split(' ', StringSplitOptions.RemoveEmptyEntries)[1..(Stolen + 2)];
        return TimeSpan.FromSeconds(kinds.Where((_, kind) => kind is not (Idle or WaitingForDisk)).Sum(time => long.Parse(time, CultureInfo.InvariantCulture))
            / (double)TicksASecond);
    }

    [DllImport("kernel32.dll")]
    static extern bool GetSystemTimes(out long idle, out long kernel, out long user);

    [DllImport("libSystem.dylib")]
    static extern uint mach_host_self();

    [DllImport("libSystem.dylib")]
    static extern unsafe int host_statistics(uint host, int flavor, uint* values, ref uint count);
}
