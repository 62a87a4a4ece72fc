using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Dova.Play.Stages;
using Dova.UI.Style;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>
/// Pictures of interface templates on screens of several shapes, without a window. More than one lie over each other:
/// <c>screens UI/Lobby+UI/MainMenu [folder] [picture behind them]</c>.
/// </summary>
static class Screens
{
    static readonly (string Name, int Width, int Height, Rect? SafeArea)[] Shapes =
    [
        ("16x9", 1920, 1080, null),
        ("4x3", 1440, 1080, null),
        ("21x9", 2520, 1080, null),
        ("150-percent", 2880, 1620, null),
        ("small", 1280, 720, null),
        ("notch", 2400, 1080, new Rect(100, 40, 2200, 1040)),
    ];

    [Scenario("screens")]
    public static Report Draw(string[] args)
    {
        var report = new Report();
        var paths = (args.FirstOrDefault() ?? "UI/Lobby+UI/MainMenu").Split('+');
        Templates.Register("UI/Kit", () => KitSheet.Build());
        Templates.Register("UI/KitWindow", () => KitSheet.BuildWindow());
        var folder = Directory.CreateDirectory(args.ElementAtOrDefault(1) ?? Path.Combine(Path.GetTempPath(), "screens")).FullName;
        using var behind = args.Length > 2 ? SKImage.FromEncodedData(args[2]) : null;

        App.Reset();
        Scenes.Register("Screens", () => { });
        App.Start("Screens");
        var root = Templates.Instantiate(Templates.Build(() => Elements.Root("Screens")));
        foreach (var path in paths)
            Templates.Instantiate(Templates.Find(path) ?? throw new ArgumentException($"There is no template {path}."), root);
        foreach (var (name, width, height, safeArea) in Shapes)
        {
            Screen.Set(width, height, safeArea);
            FrameLoop.RunFrames(3);
            var file = Path.Combine(folder, $"{Path.GetFileName(paths[0])}-{name}.png");
            Save(file, behind);
            report.Add(name, file);
        }
        return report;
    }

    internal static void Save(string file, SKImage? behind)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height));
        surface.Canvas.Clear(Palette.Line.ToSkiaBytes());
        if (behind != null)
        {
            var scale = Math.Max(Screen.Width / (float)behind.Width, Screen.Height / (float)behind.Height);
            surface.Canvas.DrawImage(behind,
                SKRect.Create((Screen.Width - behind.Width * scale) / 2, (Screen.Height - behind.Height * scale) / 2,
                behind.Width * scale, behind.Height * scale), new SKSamplingOptions(SKFilterMode.Linear));
        }
        using var painter = new Painter();
        painter.Draw(surface.Canvas, null);
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 90);
        using var target = File.Create(file);
        png.SaveTo(target);
    }
}
