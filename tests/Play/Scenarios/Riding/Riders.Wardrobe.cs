/*
 * Dresses mannequins, then measures or photographs them. Stage loads a level and makes an empty
 * place high above the car, Line sets mannequins side by side on it, Row photographs them as one
 * wide band, and Stacked joins bands into a sheet. ChangeClothes needs no pictures, but the Film
 * methods save through game.Film and must run with a film present. A method that films several
 * groups destroys one before it lines up the next at the same place. FilmIcons needs no stage, as
 * it draws straight onto a bitmap.
 */
using Dova.Art.Riders;
using Dova.CharacterMeta;
using Dova.Core.Levels;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Riding;
using Panto;
using SkiaSharp;

namespace Dova.Play.Scenarios;

static partial class Riders
{
    static readonly Posture Tucked = Postures.Tuck with
    {
        Hips = new(0, 0.62f, -0.2f), Hands = Limb.Free(0.34f, 0.05f, 0.62f), Feet = Limb.Free(0.19f, -0.50f, 0.12f),
    };

    static readonly Posture Star = Postures.Stand with
    {
        Hips = new(0, 0.9f, 0), Chest = new(-18, 30, 0), Hands = Limb.Free(0.42f, 0.74f, 0), Elbows = new(1, -0.4f, -0.3f),
        LeftFoot = Limb.Free(-0.52f, -0.30f, 0.36f), RightFoot = Limb.Free(0.30f, -0.36f, -0.42f),
    };

    /// <summary>Which piece of its slot each of ten riders wears, so that none is hidden by another.</summary>
    static readonly Dictionary<WardrobeItemType, int[]> OnHeads = new()
    {
        [WardrobeItemType.Head] = [0, 1, 2, 3, 0, 0, 4, 5, 6, 7],
        [WardrobeItemType.FaceMask] = [0, 0, 0, 1, 4, 2, 0, 0, 3, 0],
        [WardrobeItemType.FaceDetail] = [0, 1, 2, 3, 0, 4, 2, 0, 0, 0],
    };

    static CustomizationConfig Wardrobe => Assets.Require<CustomizationConfig>("configs/cars/CustomizationConfig");

    /// <summary>
    /// Compares the managed heap before and after about a thousand changes on one mannequin. Both
    /// measurements follow a full collection, so garbage that merely waits to be collected does not
    /// count as growth.
    /// </summary>
    static void ChangeClothes(Report report, TestGame game)
    {
        var rider = new Mannequin(Mannequin.Wearing("FemaleBody"), Stage(game));
        // Relies on the order of the enum: the slots declared below Suite are the ones that pieces
        // are put in one by one.
        var pieces = Wardrobe.All.Where(item => item.Type < WardrobeItemType.Suite).ToArray();
        // Two full rounds come before the first measurement, so that what is loaded once per piece
        // is already in it.
        Change(2 * pieces.Length);
        var before = GC.GetTotalMemory(forceFullCollection: true);
        // Rounded to whole rounds, so that the rider ends in the same clothes as at the first
        // measurement. With 60 pieces, 1000 / 60 * 60 + 60 gives 1020 changes, or 17 rounds.
        Change(1000 / pieces.Length * pieces.Length + pieces.Length);
        var grown = (GC.GetTotalMemory(forceFullCollection: true) - before) / 1024;
        report.Check("memory grown by a thousand changes of clothes, KB", grown, grown < 500);

        void Change(int times)
        {
            for (var i = 0; i < times; i++)
            {
                rider.Outfit.GetItemVariable(pieces[i % pieces.Length].Type).Value = pieces[i % pieces.Length];
                TestGame.Run(TestGame.Frame);
            }
        }
    }

    /// <summary>Every piece on both bodies in three postures, and again with the skin that they cover shown in magenta.</summary>
    static void FilmClothes(Report report, TestGame game)
    {
        var stage = Stage(game);
        var slots = Wardrobe.All.Where(item => item.Type < WardrobeItemType.Suite).GroupBy(item => item.Type).Select(slot => slot.ToArray())
            .ToArray();
        // The longest slot sets the number of riders; shorter slots start again from their first
        // piece. With ten riders, a slot of four gives 0, 1, 2, 3, 0, 1, 2, 3, 0, 1.
        var count = slots.Max(slot => slot.Length);
        // Only the slots in OnHeads can leave a piece out, because there a table and not the
        // rider's number picks it. A piece added to such a slot is reported here until its index
        // is in the table.
        var hidden = OnHeads.SelectMany(slot => slots.Single(pieces => pieces[0].Type == slot.Key).Where((_, i) => !slot.Value.Contains(i)));
        report.Expect("pieces that nobody on the sheets wears", string.Join(' ', hidden.Select(piece => piece.Id)), "");
        var worst = 0f;
        // The background without riders, taken before the first line-up; ShareOfNewMagenta needs
        // it to tell which pixels belong to a rider.
        using var empty = Shot(1);
        foreach (var body in Wardrobe.Bodies.Configs)
        {
            // A slot in OnHeads takes its index from the table, and 0 past the tenth rider; the
            // other slots take the rider's own number. The remainder keeps either within the slot.
            // Rider 4, for example, wears Head 0 and FaceMask 4.
            var riders = Line(stage, count, Enumerable.Range(0, count).Select(i => Mannequin.Wearing(
                [body.Id, .. slots.Select(slot => slot[(OnHeads.GetValueOrDefault(slot[0].Type)?.ElementAtOrDefault(i) ?? i) % slot.Length].Id)])));
            var rows = Views(riders);
            game.Film!.Save($"clothes-{body.Id}", Stacked([.. rows, .. Faces(riders)]));
            Array.ForEach(riders, PaintCoveredSkin);
            // The same four views in the same order as in rows, so that Zip pairs each picture
            // with its unpainted twin. The riders must stand just where they stood then.
            var marked = Views(riders);
            game.Film.Save($"skin-{body.Id}", Stacked(marked));
            worst = Math.Max(worst, marked.Zip(rows).Max(pair => ShareOfNewMagenta(pair.First, pair.Second)));
            Array.ForEach(riders, rider => rider.Holder.Destroy());
        }
        // Shown in percent but checked as a fraction: the limit of 0.001 is 0.1 % of the riders'
        // pixels.
        report.Check("covered skin that shows, at worst, % of the riders", $"{worst * 100:0.000}", worst < 0.001f);

        SKBitmap[] Views(Mannequin[] riders) =>
            [View(riders, Postures.Stand, 15), View(riders, Postures.Stand, 170), View(riders, Tucked, 130), View(riders, Star, -20)];

        // Row looks from the negative Z side, so a heading of 0 turns the rider by 180 degrees to
        // face the camera, and 170 shows the back.
        SKBitmap View(Mannequin[] riders, Posture posture, float heading)
        {
            foreach (var rider in riders)
            {
                rider.Hold(posture);
                rider.Holder.Transform.LocalRotation = Rotations.Euler(0, 180 + heading, 0);
            }
            return Shot(1);
        }

        SKBitmap[] Faces(Mannequin[] riders)
        {
            // Called for the posture and the turn it gives the riders; the picture that goes into
            // the sheet is taken below, from nearer.
            View(riders, Postures.Stand, 20);
            // Riders stand 0.46 m apart here instead of 1 m, with the odd ones 0.3 m further back
            // so that neighbours overlap less.
            foreach (var (i, rider) in riders.Index())
                rider.Holder.Transform.LocalPosition = new Vector3((i - (count - 1) / 2f) * 0.46f, 0, i % 2 * 0.3f);
            var picture = Row(game, stage, width: count * 0.46f + 0.2f, middle: 1.42f, height: 0.62f);
            // Back to places 1 m apart, because the magenta views that follow are compared pixel
            // by pixel with views taken at that spacing.
            Arrange(riders, count);
            return [picture];
        }

        SKBitmap Shot(float middle) => Row(game, stage, width: count + 0.4f, middle, height: 2.1f);

        // Parasols, balloons and some clothes are magenta as they are.
        float ShareOfNewMagenta(SKBitmap marked, SKBitmap plain) =>
            (float)marked.Pixels.Zip(plain.Pixels).Count(pair => IsMagenta(pair.First) && !IsMagenta(pair.Second))
                / plain.Pixels.Zip(empty.Pixels).Count(Differ);

        static bool IsMagenta(SKColor pixel) => pixel is { Red: > 200, Blue: > 200, Green: < 90 };

        // Decides whether a pixel belongs to a rider. Differences of 12 in red and 12 in blue make
        // 24 and still count as background; 13 and 12 count as rider.
        static bool Differ((SKColor A, SKColor B) pair) => Math.Abs(pair.A.Red - pair.B.Red) + Math.Abs(pair.A.Blue - pair.B.Blue) > 24;
    }

    /// <summary>
    /// Shows again the body parts that the clothes have switched off and colours them magenta, so
    /// that skin poking through a garment can be counted.
    /// </summary>
    static void PaintCoveredSkin(Mannequin rider)
    {
        // The query runs as the loop goes, so a part that two sockets cover is active by the time
        // it comes up again and is not painted twice.
        var sockets = rider.Holder.GetComponentsInChildren<WardrobeSocket>().Where(socket => socket.Type != WardrobeItemType.Head);
        foreach (var part in sockets.SelectMany(socket => socket.coverParts).Where(part => !part!.ActiveSelf))
        {
            part!.SetActive(true);
            var skin = part.GetComponent<WornGarment>()!;
            (skin.colours, skin.look) = (new Colourway(0xFF00FF), $"{skin.look} in magenta");
            foreach (var level in skin.levels)
            {
                // The level gets a mesh of its own and then new arrays, so the paint does not
                // reach the mesh that it was copied from.
                var mesh = level.Mesh = level.Mesh!.ShallowCopy("magenta");
                mesh.Uv2 = Array.ConvertAll(mesh.Uv2, _ => new Vector2((int)Dye.Main, 0));
                mesh.Finishes = Array.ConvertAll(mesh.Finishes, _ => new Vector4(1, 0, 0, 0.3f));
            }
        }
        // Comes after the loop, so that the outfit is put together from parts that are already
        // visible and painted.
        rider.Holder.GetComponentInChildren<OutfitMesh>()!.Dress();
    }

    static void FilmRivals(Report report, TestGame game)
    {
        var (stage, pool) = (Stage(game), Assets.Require<CustomizationsPool>("configs/race/RivalLooks"));
        var outfits = Enumerable.Range(0, 50).Select(_ => BotOutfits.Draw(pool).Rider).ToArray();
        // Chunks of 13 make rows of 13, 13, 13 and 11. They are taken one at a time, so each row's
        // riders are destroyed before the next row is lined up.
        game.Film!.Save("rivals", Stacked([.. outfits.Chunk(13).Select(some =>
        {
            var riders = Line(stage, 13, some, spacing: 0.74f);
            var row = Row(game, stage, width: 9.8f, middle: 0.9f, height: 1.9f);
            Array.ForEach(riders, rider => rider.Holder.Destroy());
            return row;
        })]));
        // An empty slot adds an empty string between the spaces, so the text still shows which
        // slot a piece is in.
        var looks = outfits.Select(outfit =>
            string.Join(' ', Enum.GetValues<WardrobeItemType>().Select(slot => outfit.GetItemVariable(slot).Value?.Id)));
        report.Check("different looks among 50 rivals", looks.Distinct().Count(), looks.Distinct().Count() >= 42);
    }

    /// <summary>The clips of the locker room, a row each, and the player's four ways over the line.</summary>
    static void FilmClips(Report report, TestGame game)
    {
        var stage = Stage(game);
        var riders = Line(stage, 10, Enumerable.Repeat(game.Resolve<CharacterDataManager>().CreateViewModel(), 10));
        game.Film!.Save("locker-room", Stacked([.. ((string[])["Idle", "Look at shoes", "Stretch", "Joy"]).Select(state =>
        {
            // Spreads the ten riders over one clip, from 0.5 / 12 (about 4 %) to 9.5 / 12 (about
            // 79 %) of its length.
            foreach (var (i, rider) in riders.Index())
                rider.Animator.Play(state, normalizedTime: (i + 0.5f) / 12);
            return Row(game, stage, width: 10.4f, middle: 1.05f, height: 2.2f);
        })]));
        // Stage has hidden the UI frame; it is shown again before the race.
        game.Resolve<UIFrame>().Owner.SetActive(true);

        var shots = new List<SKBitmap>();
        var race = new Filming.FilmedRace(game, "Beach");
        race.Ride(3);
        // Leaves out the enum's lowest value. The others give three pictures each, one from the
        // game's camera and two from the side, so each fills a row of the strip.
        foreach (var cheer in Enum.GetValues<Cheer>()[1..])
        {
            RigOf(game.Player).GetComponent<Animator>()!.SetInt(RiderAnimators.CheerParameter, (int)cheer);
            race.Ride(0.7f);
            shots.Add(game.Film.Take());
            for (var i = 0; i < 2; i++)
            {
                shots.Add(From(game, RiderOf(game.Player), new Vector3(1.6f, 0.7f, 2.7f), new Vector3(0, 0.3f, 0.2f)));
                race.Ride(cheer == Cheer.Shrug ? 1.4f : 0.27f);
            }
        }
        game.Film.SaveStrip("cheers", shots, columns: 3);
    }

    static void FilmIcons(Report report, TestGame game)
    {
        var items = Wardrobe.All.ToArray();
        // Rounds the number of rows up: 23 items need (23 + 9) / 10 = 3 rows, 420 pixels high.
        // Item 12 is then centred at (350, 210).
        using var sheet = new SKBitmap(1400, (items.Length + 9) / 10 * 140);
        // The canvas is disposed before the sheet is saved, so that the drawing is finished by
        // then.
        using (var canvas = new SKCanvas(sheet))
        {
            canvas.Clear(new SKColor(0x2A, 0x34, 0x70));
            foreach (var (i, item) in items.Index())
                item.Icon.Draw(canvas, new Vector2(i % 10 + 0.5f, i / 10 + 0.5f) * 140, 134, Color.White);
        }
        game.Film!.Save("icons", sheet);
    }

    /// <summary>In the level's light, high over its roofs.</summary>
    static SceneObject Stage(TestGame game)
    {
        // An earlier call leaves the frame hidden, so it is shown for the load and hidden again
        // for the pictures.
        game.Resolve<UIFrame>().Owner.SetActive(true);
        game.Load("Beach");
        game.Resolve<UIFrame>().Owner.SetActive(false);
        return new SceneObject("Stage",
            game.Player.Owner.Parent) { Transform = { Position = game.Player.Transform.Position + new Vector3(0, 160, 0) } };
    }

    static Mannequin[] Line(SceneObject stage, int places, IEnumerable<CharacterViewModel> outfits, float spacing = 1)
    {
        // Made into an array at once, because running the query again would create a second set of
        // mannequins.
        Mannequin[] riders = [.. outfits.Select(outfit => new Mannequin(outfit, stage))];
        Arrange(riders, places, spacing);
        TestGame.Run(0.1f);
        return riders;
    }

    /// <summary>
    /// Centres the given number of places on the stage, even when fewer riders come, so that a
    /// short last row keeps its columns. With 13 places 0.74 m apart, the first stands at x =
    /// -4.44.
    /// </summary>
    static void Arrange(Mannequin[] riders, int places, float spacing = 1)
    {
        foreach (var (i, rider) in riders.Index())
        {
            rider.Holder.Transform.SetLocalPose(new Vector3((i - (places - 1) / 2f) * spacing, 0, 0), Rotations.Euler(0, 195, 0));
            // Fixes the level of detail, so that the camera's distance cannot choose another mesh.
            rider.Holder.GetComponentInChildren<Engine.Rendering.LevelOfDetail>()!.ForcedLevel = 0;
        }
    }

    /// <summary>A band of the stage, so many metres wide and high, from two pictures side by side.</summary>
    static SKBitmap Row(TestGame game, SceneObject stage, float width, float middle, float height)
    {
        const float Distance = 12;
        // Each half covers half the width in a 16:9 picture. A width of 10.4 m gives halves 5.2 m
        // wide and 2.925 m high, and a field of view of about 13.9 degrees.
        var metresHigh = width / 2 * 9 / 16;
        var fieldOfView = float.RadiansToDegrees(2 * MathF.Atan(metresHigh / 2 / Distance));
        var halves = Array.ConvertAll([-width / 4, width / 4], x =>
            From(game, stage, new(x, middle, -Distance), new(x, middle, 0), fieldOfView));
        // Keeps the wanted share of the height: 2.2 of 2.925 m is about 75 %. The offset below is
        // then negative and cuts the same amount from top and bottom.
        var row = new SKBitmap(halves[0].Width * 2, (int)(halves[0].Height * height / metresHigh));
        using var canvas = new SKCanvas(row);
        foreach (var (i, half) in halves.Index())
            canvas.DrawBitmap(half, i * half.Width, (row.Height - half.Height) / 2, SKSamplingOptions.Default);
        return row;
    }

    /// <summary>
    /// Takes its width from the first row, so it needs at least one row, and rows of equal width.
    /// </summary>
    static SKBitmap Stacked(SKBitmap[] rows)
    {
        var sheet = new SKBitmap(rows[0].Width, rows.Sum(row => row.Height));
        using var canvas = new SKCanvas(sheet);
        foreach (var row in rows)
        {
            canvas.DrawBitmap(row, 0, 0, SKSamplingOptions.Default);
            canvas.Translate(0, row.Height);
        }
        return sheet;
    }
}
