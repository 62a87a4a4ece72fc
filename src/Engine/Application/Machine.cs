using System.Runtime.InteropServices;

namespace Dova.Engine;

/// <summary>What the system tells of the machine, for reports.</summary>
public static class Machine
{
    static readonly string[] SoftwareDrivers =
        ["llvmpipe", "softpipe", "software", "swiftshader", "SWR (", "Microsoft Basic Render", "GDI Generic"];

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
    public static (string Name, string Vendor, string Version) Graphics
    {
        get;
        set
        {
            field = value;
            DrawsOnProcessors = IsSoftware(value.Name);
        }
    } = ("", "", "");

    /// <summary>True without a window, too.</summary>
    public static bool HasGraphicsCard => !DrawsOnProcessors;

    /// <summary>There is no graphics card, or none that its driver can use.</summary>
    internal static bool DrawsOnProcessors { get; private set; }

    /// <summary>OpenGL is made of Vulkan here, whatever draws in the end.</summary>
    internal static bool DrawsByVulkan => Graphics.Name.Contains("zink", StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Drivers that draw on the processors are known by their names alone. One that hands on to another, such as OpenGL on top of Vulkan, names
    /// that one too.
    /// </summary>
    internal static bool IsSoftware(string driver) => Array.Exists(SoftwareDrivers, name => driver.Contains(name, StringComparison.OrdinalIgnoreCase));
}
