/*
 * Lists the signs of the city, each as a rectangle in one shared sheet of 2048 by 2048 and a
 * function that paints it. The functions draw in the sign's own coordinates, from 0, 0 to the size
 * of its rectangle, and later strokes cover earlier ones. Blade and Banner serve signs that differ
 * only in word and colours. A new sign needs a free rectangle that overlaps no other, and a place
 * in All.
 */
using SkiaSharp;
using static Dova.World.SignBrush;

namespace Dova.World;

public static class SignCatalogue
{
    /// <summary>
    /// Static fields are set from top to bottom. The colours must stay above Blades, which reads
    /// them at once, and the signs above the lists that hold them, or those would pick up unset
    /// values.
    /// </summary>
    static readonly SKColor Purple = Ink(0x5B2BB8), Pink = Ink(0xFF7FB0), Teal = Ink(0x0FA3A3), Red = Ink(0xF2304A);

    public static readonly SignArt Mango = new(SKRectI.Create(0, 0, 1024, 512), brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Magenta, Orange);
        // The rays are 900 long because the farthest corner is about 810 from their centre.
        brush.Rays(260, 270, 900, 16, Yellow.WithAlpha(70));
        // The same disc as the yellow one, moved by 13 and 18 and painted first, makes its shadow.
        brush.Circle(268, 280, 178, Navy.WithAlpha(90));
        brush.Circle(255, 262, 178, Yellow);
        brush.Circle(210, 215, 70, White.WithAlpha(110));
        brush.Shape(Teal, (270, 92), (350, 20), (430, 30), (380, 96), (300, 120));
        brush.Text("MANGO", 700, 175, 210, White, Navy);
        brush.Text("BOOM!", 712, 365, 210, Yellow, Navy);
    });

    public static readonly SignArt Noodles = new(SKRectI.Create(1024, 0, 1024, 512), brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Ink(0x1B2A86), Navy);
        brush.Circle(250, 250, 200, Ink(0x2B44C4));
        // The noodles start at y = 290, below the bowl's rim at 270, so the bowl painted
        // afterwards hides their lower ends.
        for (var i = 0; i < 5; i++)
            brush.Stroke(Yellow, 24, $"M{110 + i * 56} 290 C{90 + i * 56} 200 {170 + i * 56} 190 {130 + i * 60} 100");
        brush.Stroke(Orange, 16, "M180 240 L430 40 M220 260 L470 80");
        brush.Shape(White, (60, 270), (440, 270), (360, 440), (140, 440));
        brush.Shape(Magenta, (72, 298), (428, 298), (412, 332), (88, 332));
        brush.Text("SKY", 720, 160, 200, Cyan, Ink(0x070B22));
        brush.Text("NOODLES", 725, 345, 185, White, Ink(0x070B22));
    });

    public static readonly SignArt HarbourCup = new(SKRectI.Create(0, 512, 1024, 512), brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Cyan, Ink(0x1269D8));
        // Three waves, 52 apart, grow more solid downwards: alpha 80, 140, 200. Each t in the path
        // mirrors the control point before it, so crests and troughs alternate.
        for (var i = 0; i < 3; i++)
            brush.Stroke(White.WithAlpha((byte)(80 + i * 60)), 26,
                $"M-20 {350 + i * 52} q64 -46 128 0 t128 0 t128 0 t128 0 t128 0 t128 0 t128 0 t128 0");
        brush.Stroke(Yellow, 30, "M120 130 C40 130 60 270 180 270 M400 130 C480 130 460 270 340 270");
        brush.Shape(Yellow, (130, 90), (390, 90), (350, 270), (290, 320), (290, 370), (360, 410), (160, 410), (230, 370), (230, 320),
            (170, 270));
        // Repeats the right-hand outline of the cup in a darker colour as shading, so a change to
        // the cup's points has to be made here too.
        brush.Shape(Orange, (300, 90), (390, 90), (350, 270), (290, 320), (290, 370), (360, 410), (290, 410));
        brush.Text("HARBOUR", 730, 150, 175, White, Navy);
        brush.Text("CUP", 735, 330, 240, Yellow, Navy);
    });

    public static readonly SignArt Comet = new(SKRectI.Create(1024, 512, 1024, 512), brush =>
    {
        brush.Fill(new(0, 0, 1024, 512), Purple, Ink(0xE2388F));
        SKColor[] tail = [Cyan, Yellow, Orange, Magenta, White];
        // The stripes start 34 apart, which leaves 8 between strokes of 26, and close up to 12
        // apart at the head. The discs painted next cover their ends.
        for (var i = 0; i < tail.Length; i++)
            brush.Stroke(tail[i], 26, $"M-20 {470 - i * 34} C140 {440 - i * 34} 250 {330 - i * 24} 330 {205 - i * 12}");
        brush.Circle(340, 170, 88, White);
        brush.Circle(362, 150, 60, Yellow);
        brush.Text("COMET", 715, 160, 195, White, Ink(0x2A0B63));
        brush.Text("RADIO 101", 725, 345, 150, Cyan, Ink(0x2A0B63));
    });

    public static readonly SignArt Start = new(SKRectI.Create(0, 1024, 1024, 192), brush => Banner(brush, "START", Ink(0x16206B), White));
    public static readonly SignArt Finish = new(SKRectI.Create(768, 1792, 1024, 192),
        brush => Banner(brush, "FINISH", Ink(0x8E1440), White));
    public static readonly SignArt Harbour = new(SKRectI.Create(1024, 1024, 1024, 192), brush =>
    {
        brush.Fill(new(0, 0, 1024, 192), Navy, Ink(0x1B2A86));
        // Stripes 26 wide with gaps of 8, leaning 90 to the right over the height of the sign.
        for (var i = 0; i < 12; i++)
            brush.Shape(i % 2 == 0 ? Magenta : Orange, (i * 34 - 30, 192), (i * 34 - 4, 192), (i * 34 + 60, 0), (i * 34 + 34, 0));
        brush.Text("DOVA CUP", 720, 96, 140, White);
    });

    public static readonly SignArt TurnArrow = new(SKRectI.Create(0, 1792, 256, 256), brush =>
    {
        brush.Fill(new(0, 0, 256, 256), Yellow, Ink(0xFFA51F));
        brush.Shape(Navy, (60, 24), (120, 24), (206, 128), (120, 232), (60, 232), (146, 128));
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
        // A length of 200 reaches past the corners, which are 181 from the middle.
        brush.Rays(128, 128, 200, 8, Pink);
        brush.Circle(128, 128, 62, Yellow);
    });

    public static readonly IReadOnlyList<SignArt> Billboards = [Mango, Noodles, HarbourCup, Comet];

    public static readonly IReadOnlyList<SignArt> Blades =
    [
        Blade(0, "HOTEL", Magenta, White), Blade(1, "RAMEN", Red, Yellow), Blade(2, "DISCO", Purple, Cyan), Blade(3, "DINER", Teal, Yellow),
        Blade(4, "MOTOR", Navy, Orange), Blade(5, "TACOS", Orange, White), Blade(6, "SURF", Ink(0x1574E0), White),
        Blade(7, "JAZZ", Navy, Magenta),
    ];

    /// <summary>
    /// Puts together a new list at each read.
    /// </summary>
    public static IEnumerable<SignArt> All => [.. Billboards, .. Blades, Start, Finish, Harbour, TurnArrow, Wave, Star];

    /// <summary>
    /// The blades stand side by side in one row of the sheet, so each index may be used only once.
    /// </summary>
    static SignArt Blade(int index, string word, SKColor ground, SKColor ink) => new(SKRectI.Create(index * 160, 1216, 160, 576), brush =>
    {
        brush.Fill(new(0, 0, 160, 576), ground, ground);
        brush.Stroke(ink, 8, "M14 14 H146 V562 H14 Z");
        // Letters stand one below the other and share 530 of the height, inside the frame. HOTEL
        // gets steps of 106 and letters of about 119, centred at 76, 182 and so on; SURF would
        // come to 148 and is held at 136, to fit the width.
        var step = 530f / word.Length;
        for (var i = 0; i < word.Length; i++)
            brush.Text(word[i].ToString(), 80, 23 + step * (i + 0.5f), Math.Min(step * 1.12f, 136), ink);
    });

    /// <summary>
    /// Needs a rectangle of 1024 by 192, as the word and both chequered ends have fixed places.
    /// </summary>
    static void Banner(SignBrush brush, string word, SKColor ground, SKColor ink)
    {
        brush.Fill(new(0, 0, 1024, 192), ground, Navy);
        for (var i = 0; i < 16; i++)
        {
            var cell = SKRect.Create(i % 4 * 48, i / 4 * 48, 48, 48);
            // i has the parity of its column, as rows are 4 long, so adding the row i / 4 gives a
            // chequerboard.
            if ((i + i / 4) % 2 == 0)
                brush.Fill(cell, White, White);
            // Offset changes cell itself, so the left square must be painted before. The move by
            // 832 puts the right block against the edge, 1024 - 192, and the opposite test makes
            // it the mirror image of the left one.
            cell.Offset(832, 0);
            if ((i + i / 4) % 2 != 0)
                brush.Fill(cell, White, White);
        }
        brush.Text(word, 512, 96, 190, ink, Magenta, 0.05f);
    }
}
