using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Dova.Play.Desktop;

/// <summary>A display with a window manager that nobody sees, and a hand on its keys and mouse. Windows of this process open on it.</summary>
sealed class VirtualDesktop : IDisposable
{
    public const int Width = 1600, Height = 900;

    readonly Process display, manager;
    readonly string name, folder = Scratch.NewFolder();
    readonly bool isWayland;

    /// <param name="isForOthers">Windows of this process stay where they are.</param>
    /// <param name="isWayland">Speaks Wayland with its programs, and shows each on the whole screen.</param>
    public VirtualDesktop(bool isForOthers = false, int width = Width, int height = Height, bool isWayland = false)
    {
        this.isWayland = isWayland;
        // A display begins anew whenever its last program has gone. If that was our first look, the window manager would end with it.
        display = Start("Xvfb", $"-displayfd 1 -noreset -screen 0 {width}x{height}x24");
        name = ":" + display.StandardOutput.ReadLine();
        var socket = Path.Combine(folder, "wayland");
        Variables =
        [
            isWayland ? ("WAYLAND_DISPLAY", socket) : ("DISPLAY", name),
            ("SDL_VIDEO_DRIVER", isWayland ? "wayland" : "x11"),
            ("PULSE_SERVER", SoundSocket),
        ];
        if (!isForOthers)
            foreach (var (variable, value) in Variables)
            {
                // The runtime keeps a copy of the environment that native libraries don't see.
                Environment.SetEnvironmentVariable(variable, value);
                SetNativeVariable(variable, value, 1);
            }
        manager = isWayland
            ? Start("weston", "--no-config --log=/dev/null --idle-time=0 --backend=x11-backend.so --use-pixman --shell=kiosk-shell.so "
                + $"--width={width} --height={height} --socket={Path.GetFileName(socket)}")
            : Start("openbox", "");
        if (!SpinWait.SpinUntil(() => isWayland ? File.Exists(socket) : Do("get_desktop") != "", TimeSpan.FromSeconds(60)))
            throw new InvalidOperationException($"No window manager has come to the display {name}.");
    }

    /// <summary>The environment of those who open windows here.</summary>
    public (string Name, string Value)[] Variables { get; }

    string SoundSocket => Path.Combine(folder, "sound");

    /// <summary>Gives the desktop a sound server, which is the caller's, and loudspeakers that nobody hears.</summary>
    public Process StartSound() => Start("pulseaudio", "-n --exit-idle-time=-1 --use-pid-file=no --load=module-null-sink "
        + $"--load=\"module-native-protocol-unix auth-anonymous=1 socket={SoundSocket}\"");

    /// <summary>The display goes away under everybody who uses it.</summary>
    public void Break() => (isWayland ? manager : display).Kill();

    /// <summary>Keeps what the window in front shows, without the mouse.</summary>
    public void Picture(string file)
    {
        Do("mousemove 9999 9999");
        using var camera = Start("import", $"-silent -window {(isWayland ? "root" : Do("getactivewindow"))} {file}");
        camera.WaitForExit();
    }

    /// <summary>Acts as a person would, in the words of xdotool, and gives its answer. No frame runs meanwhile.</summary>
    public string Do(string deeds)
    {
        using var hand = Start("xdotool", deeds);
        var answer = hand.StandardOutput.ReadToEnd();
        hand.WaitForExit();
        return answer.Trim();
    }

    public void Dispose()
    {
        foreach (var program in new[] { manager, display })
            using (program)
                if (!program.HasExited)
                    program.Kill();
    }

    Process Start(string program, string arguments)
    {
        try
        {
            return Process.Start(new ProcessStartInfo(program, arguments)
                { RedirectStandardOutput = true, RedirectStandardError = true, Environment = { ["DISPLAY"] = name, ["XDG_RUNTIME_DIR"] = folder } })!;
        }
        catch (Win32Exception e)
        {
            throw new InvalidOperationException($"This scenario needs {program}. docs/scenarios.md names its Debian packages.", e);
        }
    }

    [DllImport("libc", EntryPoint = "setenv")]
    static extern int SetNativeVariable(string name, string value, int overwrites);
}
