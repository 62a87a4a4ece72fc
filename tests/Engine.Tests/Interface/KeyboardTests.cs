using Dova.Engine.Interface;
using static Dova.Engine.Interface.Elements;

namespace Dova.Engine.Tests.Interface;

public class KeyboardTests
{
    [Fact]
    public void Arrows_reach_every_control_and_bring_hidden_rows_into_view()
    {
        var stage = new Stage(() => Group()
        [
            Row(40).At(Anchor.TopLeft, 40, 40)[Control("back"), Control("settings")],
            Control("play").At(Anchor.BottomRight, 60, 60).Size(400, 140),
            new Element("window").At(Anchor.Center)
                .Size(800, 500)[Scroll(Column(10)[[.. Enumerable.Range(0, 12).Select(i => Control($"row {i}"))]])]
        ]);
        var all = stage.Root.GetComponentsInChildren<Button>();
        var reached = new HashSet<string>();
        EventSystem.Move(MoveDirection.Down);
        Assert.Equal("back", EventSystem.Selected!.Name);

        var open = new Queue<SceneObject>([EventSystem.Selected]);
        while (open.TryDequeue(out var from))
            foreach (var direction in Enum.GetValues<MoveDirection>())
            {
                EventSystem.Selected = from;
                EventSystem.Move(direction);
                if (reached.Add(EventSystem.Selected!.Name))
                    open.Enqueue(EventSystem.Selected);
            }

        Assert.Equal(all.Count, reached.Count);
        EventSystem.Selected = stage.Element("row 11").Owner;
        FrameLoop.RunFrames(1);
        var (row, window) = (stage.Element("row 11").WorldRect, stage.Element("window").WorldRect);
        Assert.True(row.Y >= window.Y && row.YMax <= window.YMax);
    }

    [Fact]
    public void A_pop_up_keeps_the_selection_to_itself()
    {
        var stage = new Stage(() => Group()
        [
            Control("below").At(Anchor.Left, 100),
            Group("pop-up")[Block(Color.Black).With<Image>(shade => shade.RaycastTarget = true), Control("yes").At(Anchor.Center),
                Control("no").At(Anchor.Right, 300)]
        ]);
        var clicks = 0;
        stage.Find<Button>("no").OnClick.Raised += () => clicks++;

        EventSystem.MoveNext();
        Assert.Equal("yes", EventSystem.Selected!.Name);
        EventSystem.Move(MoveDirection.Left);
        Assert.Equal("yes", EventSystem.Selected!.Name);
        EventSystem.MoveNext();
        EventSystem.Submit();

        Assert.Equal(1, clicks);
        Assert.Equal(SelectableState.Selected, stage.Find<Button>("no").State);
    }

    static Element Control(string name) => new Element(name).Size(200, 100).Wants(200, 100).With<Image>().With<Button>();
}
