using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A house beside the road. Its front faces +x; z runs along the street.</summary>
public static class StreetHouse
{
    const float ShopHeight = 4.8f;
    const float FloorHeight = 3.4f;

    /// <summary>Higher up nobody sees balconies, and one ledge does for many floors.</summary>
    const int LowFloors = 7;

    static readonly Color[] Tiles = [Color.Rgb(0xE0603A), Color.Rgb(0xD2492F), Color.Rgb(0x2388C9), Color.Rgb(0xE0603A)];

    public static float HeightOf(int floors) => ShopHeight + floors * FloorHeight;

    public static void Add(Scenery world, Theme theme, float width, float depth, int floors, int seed, bool hasTiles)
    {
        var colors = theme.Houses[seed % theme.Houses.Length];
        var (isVilla, isNeon) = (hasTiles, theme.Town == Town.Nightlife);
        var dice = new RandomSource(seed);
        var wall = colors.Wall.Coat(0.15f, seed: seed % 251);
        var trim = colors.Trim.Coat(0.2f, glow: isNeon ? 0.46f : 0);
        var style = isVilla ? FacadeStyle.Tall
            : dice.Pick<FacadeStyle>([FacadeStyle.Punched, FacadeStyle.Tall, FacadeStyle.Ribbon, isNeon ? FacadeStyle.Curtain : FacadeStyle.Punched]);
        var roundness = isVilla ? 0.3f : dice.Pick<float>([0.6f, 0.6f, 2.6f]);
        var footprint = Footprint.Rectangle(depth, width, roundness, roundness > 1f ? 3 : 1);
        var top = HeightOf(floors);

        world.Trim.Loft(footprint, Profile.Bevelled(0, new(0.25f, 0), new(0.25f, 0.6f), new(0, 0.6f)), wall.Darker(0.35f));
        world.Walls(footprint, 0.6f, ShopHeight, 1, wall.Darker(isVilla ? 0 : 0.25f), FacadeStyle.Shop);
        world.Trim.Ledge(footprint, ShopHeight, 0.45f, isNeon ? 0.3f : 0.5f, trim, bevelled: false);
        world.Walls(footprint, ShopHeight + 0.3f, top, floors, wall, style, panelWidth: 9, floorsPerRow: floors > LowFloors ? 4 : 2);
        for (var floor = 2; floor < floors; floor += floor < LowFloors && !isNeon ? dice.Range(2, 4) : dice.Range(4, 7))
            world.Trim.Ledge(footprint, ShopHeight + floor * FloorHeight + 0.05f, 0.22f, 0.3f, trim, bevelled: false);
        if (isVilla)
            world.Surface.HipRoof(new Vector2(depth, width) / 2 + new Vector2(1.1f), top + 0.2f, depth * 0.36f, dice.Pick(Tiles));
        else
            world.Surface.Roof(footprint, top, 0.55f, trim, Color.Rgb(0x9A8FA8), bevelled: false);

        AddAwnings(world.Detail, depth / 2, width, dice);
        if (style != FacadeStyle.Ribbon && !isNeon)
            AddBalconies(world.Detail, depth / 2, width, Math.Min(floors, LowFloors), trim, dice);
        if (theme.Town == Town.Port && !hasTiles)
            RoofDetails.Scatter(world, new(depth / 2, width / 2), top + 0.3f, dice);
    }

    static void AddAwnings(Model mesh, float front, float width, RandomSource dice)
    {
        var color = dice.Pick<Color>([WorldColors.Orange, WorldColors.Magenta, WorldColors.Cyan, WorldColors.Yellow, Color.Rgb(0x2FA56B)]);
        const float stripe = 0.7f;
        for (var bay = -1; bay <= 1; bay += 2)
        {
            var first = bay * width / 4f - stripe * 4f;
            for (var i = 0; i < 8; i++)
            {
                var z = first + (i + 0.5f) * stripe;
                var paint = (i % 2 == 0 ? color : WorldColors.OffWhite).Coat();
                var slope = Matrix4x4.CreateRotationZ(-0.45f) * Matrix4x4.CreateTranslation(front + 0.9f, 3.75f, z);
                using (mesh.At(slope))
                    mesh.Box(Vector3.Zero, new(2.1f, 0.12f, stripe), 0, paint);
            }
        }
    }

    static void AddBalconies(Model mesh, float front, float width, int floors, Paint trim, RandomSource dice)
    {
        var columns = (int)MathF.Round(width / 3f);
        var spacing = (width - 1.2f) / columns;
        var pattern = dice.Range(2, 4);
        for (var column = 1; column < columns - 1; column += pattern)
        {
            var z = (column + 0.5f) * spacing - width / 2 + 0.6f;
            for (var floor = 1; floor < floors; floor++)
            {
                var y = ShopHeight + floor * FloorHeight + 0.2f;
                mesh.Box(new(front + 0.6f, y, z), new(1.4f, 0.28f, 2.5f), 0, trim);
                mesh.Box(new(front + 1.24f, y + 0.65f, z), new(0.1f, 0.95f, 2.4f), 0, trim.Darker(0.2f));
            }
        }
    }
}
