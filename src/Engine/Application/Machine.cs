using System.Runtime.InteropServices;

namespace Dova.Engine;

/// <summary>What the system tells of the machine, for reports.</summary>
public static class Machine
{
    /// <summary>As its owner has called it.</summary>
    public static string Name => Environment.MachineName;

    /// <summary>A desktop tells no more than the kind of its processor.</summary>
    public static string Model => RuntimeInformation.OSArchitecture.ToString();

    /// <summary>With its version.</summary>
    public static string OperatingSystem => RuntimeInformation.OSDescription;

    /// <summary>In megahertz; 0 where the system doesn't tell.</summary>
    public static int ProcessorFrequency => File.Exists("/proc/cpuinfo")
        && File.ReadLines("/proc/cpuinfo").FirstOrDefault(line => line.StartsWith("cpu MHz", StringComparison.Ordinal)) is { } found
        && float.TryParse(found.Split(':')[^1], out var megahertz) ? (int)megahertz : 0;

    /// <summary>As the driver names itself; empty without a window, which sets it.</summary>
    public static (string Name, string Vendor, string Version) Graphics { get; set; } = ("", "", "");

    /// <summary>There is no graphics card, or none that its driver can use.</summary>
    public static bool DrawsOnProcessors => Graphics.Name.Contains("llvmpipe", StringComparison.OrdinalIgnoreCase);
}
