using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.Tests.UI;

public class ScreenShapeTests
{
    // Slanted neighbours share a corner of their upright rectangles.
    const float SharedCorner = 40;

    /// <summary>Every screen must hold on every display: the controls stay apart and inside the safe area.</summary>
    [Theory]
    [InlineData("UI/Lobby", 1920, 1080, 0)]
    [InlineData("UI/Lobby", 1440, 1080, 0)]
    [InlineData("UI/Lobby", 2520, 1080, 120)]
    [InlineData("UI/Lobby", 2880, 1620, 0)]
    [InlineData("UI/RaceScreen", 1440, 1080, 0)]
    [InlineData("UI/MainMenu", 1440, 1080, 0)]
    [InlineData("UI/MainMenu", 2520, 1080, 120)]
    public void Controls_stay_apart_and_in_sight(string path, int width, int height, int notch)
    {
        var safe = new Rect(notch, 0, width - 2 * notch, height);
        var root = Show(width, height, safe, path);
        var scale = root.GetComponent<Canvas>()!.ScaleFactor;

        var controls = root.GetComponentsInChildren<Selectable>();
        Assert.NotEmpty(controls);
        foreach (var control in controls)
        {
            var area = control.Transform.Rectangle!.WorldRect;
            Assert.True(safe.Contains(area.Min) && safe.Contains(area.Max - Vector2.One), $"{control} leaves the safe area: {area}");
            foreach (var other in controls)
            {
                var shared = Shared(area, other.Transform.Rectangle!.WorldRect);
                if (other != control && !IsInside(control, other) && !IsInside(other, control))
                    Assert.False(shared.X > SharedCorner * scale && shared.Y > 6 * scale, $"{control} and {other} overlap by {shared}");
            }
        }
        foreach (var text in root.GetComponentsInChildren<RichText>())
            Assert.True(text.PreferredSize.X <= text.Transform.Rectangle!.Size.X + 0.1f, $"{text} has no room for '{text.Text}'");
    }

    [Fact]
    public void Arrow_keys_reach_all_of_the_lobby()
    {
        var root = Show(1920, 1080, new Rect(0, 0, 1920, 1080), "UI/Lobby", "UI/MainMenu");
        EventSystem.Move(MoveDirection.Down);
        var reached = new HashSet<SceneObject> { EventSystem.Selected! };

        var open = new Queue<SceneObject>(reached);
        while (open.TryDequeue(out var from))
            foreach (var direction in Enum.GetValues<MoveDirection>())
            {
                EventSystem.Selected = from;
                EventSystem.Move(direction);
                if (reached.Add(EventSystem.Selected!))
                    open.Enqueue(EventSystem.Selected!);
            }

        Assert.Empty(root.GetComponentsInChildren<Selectable>()
            .Where(control => control.IsInteractable && !reached.Contains(control.Owner)).Select(control => control.Owner.Path));
    }

    static SceneObject Show(int width, int height, Rect safeArea, params string[] paths)
    {
        App.Reset();
        Scenes.Register("Test", () => { });
        App.Start("Test");
        Screen.Set(width, height, safeArea);
        var root = Templates.Instantiate(Templates.Build(() => Elements.Root("Test")));
        foreach (var path in paths)
            Templates.Instantiate(Templates.Find(path)!, root);
        FrameLoop.RunFrames(3);
        return root;
    }

    static Vector2 Shared(Rect a, Rect b) => Vector2.Min(a.Max, b.Max) - Vector2.Max(a.Min, b.Min);

    static bool IsInside(Component inner, Component outer)
    {
        for (var at = inner.Owner.Parent; at != null; at = at.Parent)
            if (at == outer.Owner)
                return true;
        return false;
    }
}
