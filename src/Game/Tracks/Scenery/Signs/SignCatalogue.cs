/*
 * Holds what each sign shows and where it lies in the atlas, and picks signs for a town. A SignArt
 * keeps its painting as a lambda, which runs when SignAtlas.Make goes through All, not when the
 * field is set. Boards fill a 3 by 3 grid in the top 1023 rows, Start and Cup share the row at
 * 1024, blades stand from 1216 to 1792, and Wave, Star and Finish lie below. Areas must not
 * overlap, or a later sign paints over an earlier one.
 */
using SkiaSharp;
using static Dova.World.SignBrush;

namespace Dova.World;

public static class SignCatalogue
{
    /// <summary>
    /// Static fields are set in the order written, and blades passes some of these colours on as
    /// values at once. Below it they would still be SKColor's default, fully transparent.
    /// </summary>
    static readonly SKColor Purple = Ink(0x5B2BB8), Pink = Ink(0xFF7FB0), Teal = Ink(0x0FA3A3), Red = Ink(0xF2304A);
    static readonly SKColor Lime = Ink(0x7CFF4F);

    static readonly SignArt Mango = Board(0, brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Magenta, Orange);
        brush.Rays(260, 270, 900, 16, Yellow.WithAlpha(70));
        brush.Circle(268, 280, 178, Navy.WithAlpha(90));
        brush.Circle(255, 262, 178, Yellow);
        brush.Circle(210, 215, 70, White.WithAlpha(110));
        brush.Shape(Teal, (270, 92), (350, 20), (430, 30), (380, 96), (300, 120));
        brush.Text("MANGO", 700, 175, 210, White, Navy);
        brush.Text("BOOM!", 712, 365, 210, Yellow, Navy);
    });

    static readonly SignArt Noodles = Board(6, brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Ink(0x1B2A86), Navy);
        brush.Circle(250, 250, 200, Ink(0x2B44C4));
        // Five strands start 56 apart and end 60 apart, so they fan out a little. They begin at y
        // 290, below the bowl's edge at 270, and the bowl drawn later hides their ends.
        for (var i = 0; i < 5; i++)
            brush.Stroke(Yellow, 24, $"M{110 + i * 56} 290 C{90 + i * 56} 200 {170 + i * 56} 190 {130 + i * 60} 100");
        brush.Stroke(Orange, 16, "M180 240 L430 40 M220 260 L470 80");
        brush.Shape(White, (60, 270), (440, 270), (360, 440), (140, 440));
        brush.Shape(Magenta, (72, 298), (428, 298), (412, 332), (88, 332));
        brush.Text("SKY", 720, 160, 200, Cyan, Ink(0x070B22));
        brush.Text("NOODLES", 725, 345, 185, White, Ink(0x070B22));
    });

    static readonly SignArt HarbourCup = Board(3, brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Cyan, Ink(0x1269D8));
        // Each t mirrors the curve before it, so crests and troughs alternate every 128. The waves
        // grow stronger downwards, with alpha 80, 140 and 200.
        for (var i = 0; i < 3; i++)
            brush.Stroke(White.WithAlpha((byte)(80 + i * 60)), 26,
                $"M-20 {350 + i * 52} q64 -46 128 0 t128 0 t128 0 t128 0 t128 0 t128 0 t128 0 t128 0");
        brush.Stroke(Yellow, 30, "M120 130 C40 130 60 270 180 270 M400 130 C480 130 460 270 340 270");
        brush.Shape(Yellow, (130, 90), (390, 90), (350, 270), (290, 320), (290, 370), (360, 410), (160, 410), (230, 370), (230, 320),
            (170, 270));
        brush.Shape(Orange, (300, 90), (390, 90), (350, 270), (290, 320), (290, 370), (360, 410), (290, 410));
        brush.Text("HARBOUR", 730, 150, 175, White, Navy);
        brush.Text("CUP", 735, 330, 240, Yellow, Navy);
    });

    static readonly SignArt Comet = Board(4, brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Purple, Ink(0xE2388F));
        SKColor[] tail = [Cyan, Yellow, Orange, Magenta, White];
        // The stripes start 34 apart and end 12 apart, drawing together behind the head that is
        // painted over them.
        for (var i = 0; i < tail.Length; i++)
            brush.Stroke(tail[i], 26, $"M-20 {470 - i * 34} C140 {440 - i * 34} 250 {330 - i * 24} 330 {205 - i * 12}");
        brush.Circle(340, 170, 88, White);
        brush.Circle(362, 150, 60, Yellow);
        brush.Text("COMET", 715, 160, 195, White, Ink(0x2A0B63));
        brush.Text("RADIO 101", 725, 345, 150, Cyan, Ink(0x2A0B63));
    });

    static readonly SignArt SurfSchool = Board(1, brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Yellow, Orange);
        brush.Circle(230, 200, 140, White);
        for (var i = 0; i < 3; i++)
            brush.Stroke(i == 1 ? Cyan : Ink(0x1269D8), 70, $"M-20 {400 + i * 56} q64 -70 128 0 t128 0 t128 0 t128 0 t128 0 t128 0 t128 0 t128 0 t128 0");
        // One curve drawn twice makes the surfboard, wide for its body and narrow for the stripe
        // along it, so both paths must stay alike.
        brush.Stroke(Magenta, 76, "M130 350 Q250 270 340 110");
        brush.Stroke(White, 12, "M130 350 Q250 270 340 110");
        brush.Text("SURF'S", 700, 110, 190, Navy);
        brush.Text("UP!", 700, 275, 210, White, Navy);
    });

    static readonly SignArt Cones = Board(2, brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Cyan, Teal);
        brush.Rays(240, 230, 900, 14, White.WithAlpha(60));
        brush.Shape(Ink(0xE8A04A), (140, 250), (340, 250), (240, 490));
        brush.Circle(180, 215, 78, White);
        brush.Circle(300, 215, 78, Yellow);
        brush.Circle(240, 120, 84, Pink);
        brush.Text("COOL", 700, 160, 220, White, Navy);
        brush.Text("CONES", 700, 355, 200, Yellow, Navy);
    });

    static readonly SignArt Fish = Board(5, brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Teal, Ink(0x0B5A78));
        // The tail's point reaches into the body, whose circle ends at x 350 and covers it.
        brush.Shape(Cyan, (300, 256), (450, 130), (420, 256), (450, 382));
        brush.Circle(200, 256, 150, Cyan);
        brush.Stroke(Teal, 14, "M235 130 Q300 256 235 382");
        brush.Circle(135, 220, 36, White);
        brush.Circle(128, 220, 18, Navy);
        brush.Text("FRESH", 735, 160, 190, White, Navy);
        brush.Text("CATCH", 735, 350, 190, Yellow, Navy);
    });

    static readonly SignArt Arcade = Board(7, brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Ink(0x2A0B63), Magenta);
        brush.Rays(240, 256, 900, 12, Cyan.WithAlpha(50));
        brush.Fill(new(80, 330, 400, 440), Navy, Navy, radius: 30);
        brush.Stroke(White, 28, "M190 340 L230 170");
        brush.Circle(236, 140, 72, Lime);
        brush.Circle(330, 330, 36, Yellow);
        brush.Text("HIGH", 710, 160, 220, Lime, Navy);
        brush.Text("SCORE", 710, 355, 200, White, Navy);
    });

    static readonly SignArt Owl = Board(8, brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Cyan, Purple);
        brush.Shape(Navy, (70, 60), (170, 130), (310, 130), (410, 60), (420, 330), (240, 470), (60, 330));
        foreach (var x in (float[])[160, 320])
        {
            brush.Circle(x, 240, 72, Yellow);
            brush.Circle(x, 240, 32, Navy);
        }
        brush.Shape(Orange, (210, 310), (270, 310), (240, 390));
        brush.Text("NIGHT", 725, 160, 200, White, Navy);
        brush.Text("OWL", 725, 355, 230, Yellow, Navy);
    });

    public static readonly SignArt Start = new(SKRectI.Create(0, 1024, 1024, 192), brush => Banner(brush, "START", Ink(0x16206B), White));
    public static readonly SignArt Finish = new(SKRectI.Create(768, 1792, 1024, 192),
        brush => Banner(brush, "FINISH", Ink(0x8E1440), White));
    public static readonly SignArt Cup = new(SKRectI.Create(1024, 1024, 1024, 192), brush =>
    {
        brush.Fill(new(0, 0, 1024, 192), Navy, Ink(0x1B2A86));
        // Stripes are 26 wide, 34 apart and lean 64 to the right on the way up. The first starts
        // at x -30 and loses its outer part to the clip.
        for (var i = 0; i < 12; i++)
            brush.Shape(i % 2 == 0 ? Magenta : Orange, (i * 34 - 30, 192), (i * 34 - 4, 192), (i * 34 + 60, 0), (i * 34 + 34, 0));
        brush.Text("DOVA CUP", 720, 96, 140, White);
    });

    public static readonly SignArt Wave = new(SKRectI.Create(256, 1792, 256, 256), brush =>
    {
        brush.Fill(new(0, 0, 256, 256), Cyan, Ink(0x1574E0));
        for (var i = 0; i < 3; i++)
            brush.Stroke(White, 18, $"M-10 {70 + i * 58} q34 -34 68 0 t68 0 t68 0 t68 0");
    });

    public static readonly SignArt Star = new(SKRectI.Create(512, 1792, 256, 256), brush =>
    {
        brush.Fill(new(0, 0, 256, 256), Magenta, Ink(0xC4206A));
        // A radius of 200 passes the corners, which are 181 from the middle, and the clip trims
        // the rest.
        brush.Rays(128, 128, 200, 8, Pink);
        brush.Circle(128, 128, 62, Yellow);
    });

    /// <summary>Town by town.</summary>
    static readonly SignArt[] billboards = [Mango, SurfSchool, Cones, HarbourCup, Comet, Fish, Noodles, Arcade, Owl];

    /// <summary>
    /// The number sets a blade's place in the atlas, while its place in this list decides its town
    /// in Of.
    /// </summary>
    static readonly SignArt[] blades =
    [
        Tall(0, "SURF", Ink(0x1574E0), White), Tall(1, "TACOS", Orange, White), Tall(2, "JUICE", Teal, Yellow), Tall(3, "ICES", Magenta, White),
        Tall(4, "HOTEL", Magenta, White), Tall(5, "DINER", Teal, Yellow), Tall(6, "MOTOR", Navy, Orange), Tall(7, "FISH", Ink(0x1574E0), White),
        Tall(8, "RAMEN", Red, Yellow), Tall(9, "DISCO", Purple, Cyan), Tall(10, "JAZZ", Navy, Magenta), Tall(11, "GAMES", Navy, Lime),
    ];

    /// <summary>
    /// SignAtlas paints just what is listed here, so a new sign has to join one of the arrays or
    /// this list.
    /// </summary>
    public static IEnumerable<SignArt> All => [.. billboards, .. blades, Start, Finish, Cup, Wave, Star];

    public static SignArt Billboard(Town town, int number) => Of(billboards, town, number);

    public static SignArt Blade(Town town, int number) => Of(blades, town, number);

    /// <summary>
    /// Each town owns a run of equal length. If there are three towns, nine billboards give 3 each,
    /// and town 1 with number 5 gets 1 * 3 + 5 % 3 = 5, Fish. Town values have to count from 0,
    /// number must not be negative, and signs left over by the division are not reached.
    /// </summary>
    static SignArt Of(SignArt[] all, Town town, int number)
    {
        var each = all.Length / Enum.GetValues<Town>().Length;
        return all[(int)town * each + number % each];
    }

    /// <summary>Painted 1024 by 512.</summary>
    static SignArt Board(int index, Action<SignBrush> paint) =>
        new(SKRectI.Create(index % 3 * 682, index / 3 * 341, 682, 341), paint, Scale: 2 / 3f);

    /// <summary>
    /// Letters share the rows from 23 to 553, inside the border. SURF has steps of 132.5, and as
    /// 132.5 * 1.12 = 148.4 its letters stop at 136; RAMEN has steps of 106 and letters of 118.7.
    /// </summary>
    static SignArt Tall(int index, string word, SKColor ground, SKColor ink) => new(SKRectI.Create(index * 160, 1216, 160, 576), brush =>
    {
        brush.Fill(new(0, 0, 160, 576), ground, ground);
        brush.Stroke(ink, 8, "M14 14 H146 V562 H14 Z");
        var step = 530f / word.Length;
        for (var i = 0; i < word.Length; i++)
            brush.Text(word[i].ToString(), 80, 23 + step * (i + 0.5f), Math.Min(step * 1.12f, 136), ink);
    });

    static void Banner(SignBrush brush, string word, SKColor ground, SKColor ink)
    {
        brush.Fill(new(0, 0, 1024, 192), ground, Navy);
        // Sixteen cells of 48 make a 4 by 4 chequerboard at each end, with i % 4 as column and i /
        // 4 as row.
        for (var i = 0; i < 16; i++)
        {
            var cell = SKRect.Create(i % 4 * 48, i / 4 * 48, 48, 48);
            if ((i + i / 4) % 2 == 0)
                brush.Fill(cell, White, White);
            // Offset moves cell itself, so the left one must be filled by now. 832 + 192 = 1024
            // puts the second board at the right edge, and the opposite test makes it the mirror
            // image of the first.
            cell.Offset(832, 0);
            if ((i + i / 4) % 2 != 0)
                brush.Fill(cell, White, White);
        }
        brush.Text(word, 512, 96, 190, ink, Magenta, 0.05f);
    }
}
