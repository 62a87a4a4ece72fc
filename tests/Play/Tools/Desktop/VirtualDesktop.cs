using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Dova.Play.Desktop;

/// <summary>A display with a window manager that nobody sees, and a hand on its keys and mouse. Windows of this process open on it.</summary>
sealed class VirtualDesktop : IDisposable
{
    public const int Width = 1600, Height = 900;

    readonly Process display, manager;

    /// <param name="isForOthers">Windows of this process stay where they are.</param>
    public VirtualDesktop(bool isForOthers = false, int width = Width, int height = Height)
    {
        // A display begins anew whenever its last program has gone. If that was our first look, the window manager would end with it.
        display = Start("Xvfb", $"-displayfd 1 -noreset -screen 0 {width}x{height}x24");
        Name = ":" + display.StandardOutput.ReadLine();
        if (!isForOthers)
        {
            // The runtime keeps a copy of the environment that native libraries don't see.
            Environment.SetEnvironmentVariable("DISPLAY", Name);
            SetNativeVariable("DISPLAY", Name, 1);
            SetNativeVariable("SDL_VIDEO_DRIVER", "x11", 1);
        }
        manager = Start("openbox", "");
        if (!SpinWait.SpinUntil(() => Do("get_desktop") != "", TimeSpan.FromSeconds(60)))
            throw new InvalidOperationException($"No window manager has come to the display {Name}.");
    }

    /// <summary>What the variable DISPLAY says to those who open windows here.</summary>
    public string Name { get; } = "";

    /// <summary>The display goes away under everybody who uses it.</summary>
    public void Break() => display.Kill();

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
                { RedirectStandardOutput = true, RedirectStandardError = true, Environment = { ["DISPLAY"] = Name } })!;
        }
        catch (Win32Exception e)
        {
            throw new InvalidOperationException("This scenario needs the Debian packages xvfb, openbox and xdotool.", e);
        }
    }

    [DllImport("libc", EntryPoint = "setenv")]
    static extern int SetNativeVariable(string name, string value, int overwrites);
}
