/*
 * Checks that layouts adapt to the shape of the screen. The first two tests open a window at the
 * size the game started with, change the size with Screen.Set, run half a second of frames so that
 * the layout can follow, and then compare widths as shares of the screen. The last one renders a
 * screen piece by piece, as grouped by PieceOf, and notes in one shared array which piece owns
 * which pixel.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Style;
using Panto;

namespace Dova.Game.Tests;

public class ScreenShapeTests
{
    /// <summary>
    /// Also serves as a marker: when path equals this text the test starts a whole game, while
    /// another value goes to KitScreen.Show as a path.
    /// </summary>
    const string Lobby = "the screen before a race, with all its bars";

    /// <summary>Shadows are fainter; they may fall on a neighbour.</summary>
    const byte Solid = 180;

    [Theory]
    [InlineData(1080, 1920, 0.94f)]
    [InlineData(1440, 1080, 0.86f)]
    [InlineData(1920, 1080, 0.65f)]
    public void A_pop_up_uses_the_room_of_a_higher_screen(int width, int height, float part)
    {
        using var game = new TestGame(save: TestGame.After(5));
        // The window is opened before the resize, so this also covers a pop-up that is already
        // open when the shape changes.
        game.Click("Settings");
        Screen.Set(width, height);
        TestGame.Run(0.5f);
        var window = Scenes.FindComponents<Plate>().Single(plate => plate.Owner is { Name: "Window", IsActive: true });
        // At 1080 wide, 0.94 asks for about 1015, give or take 22.
        Assert.Equal(part, window.Transform.Rectangle!.WorldRect.Width / width, 0.02f);
    }

    [Fact]
    public void The_garage_uses_the_room_of_an_upright_screen_and_gives_it_back()
    {
        using var game = new TestGame(save: TestGame.After(5));
        game.Click("Garage tab");
        game.WaitFor<GarageScreen>();
        // The upright shape comes first, so the second round proves that the wider layout is
        // undone.
        foreach (var (width, height, part, isBelow) in new[] { (1080, 1920, 0.55f, true), (1920, 1080, 0.33f, false) })
        {
            Screen.Set(width, height);
            TestGame.Run(0.5f);
            var (pages, vehicle) = (PlaceOf("Pages"), PlaceOf("Name"));
            Assert.Equal(part, pages.Width / width, 0.02f);
            Assert.Equal(isBelow, vehicle.YMax < pages.Y);
        }

        Rect PlaceOf(string name) => ((GarageScreen)game.Window!).Owner.GetComponentsInChildren<RectTransform>().First(element => element.Owner.Name == name).WorldRect;
    }

    /// <summary>Every screen must hold on every display. Each control and each text is drawn alone, and their pixels are compared.</summary>
    [Theory]
    [InlineData(Lobby, 1920, 1080, 0)]
    [InlineData(Lobby, 1440, 1080, 0)]
    [InlineData(Lobby, 2520, 1080, 120)]
    [InlineData(Lobby, 2880, 1620, 0)]
    [InlineData("UI/RaceScreen", 1440, 1080, 0)]
    public void Controls_and_texts_stay_apart_and_in_sight(string path, int width, int height, int notch)
    {
        // The notch is cut from both sides: 2520 wide with 120 leaves 120 to 2400.
        var safe = new Rect(notch, 0, width - 2 * notch, height);
        using var game = path == Lobby ? new TestGame(save: TestGame.After(10)) : null;
        var root = game?.Resolve<UIFrame>().Owner ?? KitScreen.Show(width, height, safe, path);
        Screen.Set(width, height, safe);
        TestGame.Run(0.5f);
        var graphics = root.GetComponentsInChildren<Graphic>();
        // Graphics that belong to no control and are no text, such as backgrounds, have a null key
        // and drop out here.
        var pieces = graphics.GroupBy(PieceOf).Where(piece => piece.Key != null).ToList();
        Assert.NotEmpty(pieces);

        var taken = new SceneObject?[width * height];
        foreach (var piece in pieces)
        {
            foreach (var graphic in graphics)
                graphic.CrossFadeAlpha(piece.Contains(graphic) ? 1 : 0, 0);
            using var picture = Painter.Picture();
            using var pixels = picture.PeekPixels();
            var colors = pixels.GetPixelSpan();
            for (var i = 0; i < taken.Length; i++)
            {
                if (colors[4 * i + 3] < Solid)
                    continue;
                // With width 1920, index 1925 is x 5, y 1, and its alpha is byte 7703.
                var (x, y) = (i % width, i / width);
                // Only a tab may reach the edge: it stands on it.
                var isAtEdge = x <= notch || x >= width - notch - 1 || y == 0 || y == height - 1;
                if (isAtEdge && !(y == height - 1 && piece.Any(graphic => graphic is TabFace)))
                    Assert.Fail($"{piece.Key} leaves the safe area at {x}, {y}");
                // Keys are distinct after GroupBy, so an owner found here is another piece.
                if (taken[i] != null)
                    Assert.Fail($"{piece.Key} lies on {taken[i]} at {x}, {y}");
                taken[i] = piece.Key;
            }
        }
        foreach (var text in graphics.OfType<RichText>())
        {
            Assert.True(text.PreferredSize.X <= text.Transform.Rectangle!.Size.X + 0.1f, $"{text} has no room for '{text.Text}'");
            Assert.True(text.FontSize >= Letters.Caption.Size, $"{text} is too small to be read");
        }
    }

    /// <summary>The outermost control that a graphic belongs to, or a text with those in its row.</summary>
    static SceneObject? PieceOf(Graphic graphic)
    {
        var row = graphic.Owner.Parent!.GetComponent<Row>()?.Owner;
        var piece = graphic is RichText ? row ?? graphic.Owner : null;
        // The walk goes on to the root and overwrites earlier finds, so the outermost Selectable
        // wins, even over a row.
        for (var at = graphic.Owner; at != null; at = at.Parent)
            if (at.GetComponent<Selectable>() != null)
                piece = at;
        return piece;
    }
}
