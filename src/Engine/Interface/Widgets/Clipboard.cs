namespace Dova.Engine.Interface;

/// <summary>Text that programs hand to each other.</summary>
public static class Clipboard
{
    static string own = "";

    /// <summary>Where the system keeps its clipboard; without one, copied text stays in this program.</summary>
    public static (Func<string> Read, Action<string> Write)? System { get; set; }

    /// <summary>What was copied last.</summary>
    public static string Text
    {
        get => System?.Read() ?? own;
        set
        {
            own = value;
            System?.Write(value);
        }
    }
}
