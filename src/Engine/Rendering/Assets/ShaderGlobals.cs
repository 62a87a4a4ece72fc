namespace Dova.Engine.Rendering;

/// <summary>Values and switches for all shaders. Materials that set the same name win.</summary>
public static class ShaderGlobals
{
    static ShaderGlobals() => App.Resetting += () =>
    {
        Properties.Clear();
        Keywords = default;
    };

    public static PropertyBlock Properties { get; } = new();

    public static ShaderKeywords Keywords { get; set; }

    public static void SetKeyword(string name, bool on)
    {
        var keyword = ShaderKeywords.Of(name);
        Keywords = on ? Keywords | keyword : Keywords.Without(keyword);
    }
}
