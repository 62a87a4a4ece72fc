/*
 * Makes the garage as three meshes: the room, the turntable's plate and the tool chest's top
 * drawer. Make is the way in: it puts walls, door, view, furniture and lamps into one Room, and
 * bakes when they are all in place. The helpers share the constants for floor, back wall and door,
 * so a changed door moves the wall, shutter and jambs together, whereas furniture and neon have
 * their own positions along x.
 */
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;
using static Dova.Art.Rooms.RoomPaints;

namespace Dova.Art.Rooms;

/// <summary>The parts of a room, in the order in which its recipe gives them.</summary>
public enum RoomPart { Room, Plate, Flap }

/// <summary>The garage: a brick workshop whose door stands open to the evening sea. The top of its turntable is the origin.</summary>
public sealed record Workshop() : MeshLevelsRecipe("rooms/workshop")
{
    public const float PlateRadius = 1.3f;

    /// <summary>
    /// Heights count from the plate's top, so the floor lies below zero and the plinth is -Floor
    /// high. The shutter hangs from DoorTop down to ShutterEnd, which leaves 2.32 open.
    /// </summary>
    const float Floor = -0.12f, Back = 4, DoorHalf = 1.55f, DoorTop = 2.75f, ShutterEnd = 2.2f;

    public static Bounds Walls => new(new Vector3(-7, Floor, -7), new Vector3(10, 4.6f, Back));

    /// <summary>The middle of the front of the tool chest's top drawer.</summary>
    public static Vector3 Drawer => ToolChest + new Vector3(0, 0.86f, -0.29f);

    /// <summary>
    /// Drawer adds 0.86 in height to this, one step of 0.2 above the three fronts that
    /// WorkshopThings.ToolChest draws at 0.26, 0.46 and 0.66.
    /// </summary>
    static Vector3 ToolChest => new(2.45f, Floor, Back - 0.6f);

    protected override Mesh[] Make()
    {
        var room = new Room(new Color(0.30f, 0.32f, 0.62f));
        var bricks = Bricks(Color.Rgb(0x5A5CA8), 0.13f);
        room.Solid.Shell(Walls, Tiles(Color.Rgb(0x4A4A80), 0.9f), bricks);
        BackWall(room.Solid, bricks);
        Door(room);
        SeaView.Build(room.Glowing, Floor, Back);
        room.Plinth(PlateRadius, -Floor, Cyan);
        Furnish(room.Solid);
        Lights(room);
        // The order must stay that of RoomPart. The drawer is a mesh apart from the chest, which
        // leaves it free to move.
        return [room.Bake(), room.Bake(Furniture.TurningPlate(PlateRadius, Color.Rgb(0x3A3F78), Yellow)),
            room.Bake(WorkshopThings.Drawer().Moved(Drawer))];
    }

    static void BackWall(Model model, Paint bricks)
    {
        var (left, right, top) = (Walls.Min.X, Walls.Max.X, Walls.Max.Y);
        // Bricks run from -7 to -1.55 and from 1.55 to 10; the piece above the door follows after
        // the loop. The enamel panel stands 0.02 before the bricks, as surfaces in one plane would
        // flicker, and the orange beam covers its upper edge.
        foreach (var (from, to) in ((float, float)[])[(left, -DoorHalf), (DoorHalf, right)])
        {
            model.Panel(new(from, Floor, Back), new(to - from, 0, 0), new(0, top - Floor, 0), bricks, 0.08f);
            model.Panel(new(from, Floor, Back - 0.02f), new(to - from, 0, 0), new(0, 0.95f, 0), Enamel(Color.Rgb(0x2A3272)));
            model.Beam(new(from, Floor + 0.98f, Back - 0.03f), new(to, Floor + 0.98f, Back - 0.03f), new(0, 0.07f, 0.04f), Enamel(Orange));
        }
        model.Panel(new(-DoorHalf, DoorTop, Back), new(2 * DoorHalf, 0, 0), new(0, top - DoorTop, 0), bricks, 0.08f);
    }

    static void Door(Room room)
    {
        var model = room.Solid;
        // Slats are 0.095 high but 0.11 apart; the dark panel behind them closes the gaps.
        for (var y = ShutterEnd; y < DoorTop; y += 0.11f)
            model.Beam(new(-DoorHalf, y + 0.05f, Back), new(DoorHalf, y + 0.05f, Back), new(0, 0.095f, 0.06f), Enamel(Color.Rgb(0x9AA4D8)));
        model.Panel(new(-DoorHalf, ShutterEnd, Back + 0.02f), new(2 * DoorHalf, 0, 0), new(0, DoorTop - ShutterEnd, 0), DarkSteel, 1);
        model.Beam(new(-DoorHalf, ShutterEnd, Back), new(DoorHalf, ShutterEnd, Back), new(0, 0.05f, 0.1f), Enamel(Yellow));
        model.Beam(new(-DoorHalf - 0.2f, DoorTop + 0.12f, Back - 0.1f), new(DoorHalf + 0.2f, DoorTop + 0.12f, Back - 0.1f),
            new(0, 0.26f, 0.3f), DarkSteel);
        // Sixteen blocks of 0.18 make 2.88, from the floor to just over DoorTop. Blocks 0, 2, 4
        // and 6 are yellow, so the stripes end 1.26 above the floor.
        foreach (var side in (float[])[-1, 1])
            for (var i = 0; i < 16; i++)
                model.Box(new(side * (DoorHalf + 0.06f), Floor + 0.09f + i * 0.18f, Back - 0.03f), new(0.16f, 0.18f, 0.2f), 0,
                    i < 7 && i % 2 == 0 ? Enamel(Yellow) : DarkSteel);
        // This light stands 4.5 outside and aims down into the room. Its middle crosses the door's
        // plane at a height of 0.86, well under the shutter.
        room.Spot(new(0, 2.4f, Back + 4.5f), new(0, 0, 1.5f), Color.Rgb(0xFFB070), 330, 35, 0.5f);
    }

    static void Furnish(Model model)
    {
        model.ToolChest(ToolChest);
        model.ToolWall(new(2.6f, 1.72f, Back - 0.03f));
        model.Helmet(ToolChest + new Vector3(0.28f, 1.02f, 0), Cyan, 0.7f);
        model.Bench(new(4.6f, Floor, Back - 0.45f));
        model.ToolWall(new(4.6f, 1.72f, Back - 0.03f));
        model.Shelf(new(-2.75f, 1.3f, Back), 1.7f, seed: 1);
        model.Shelf(new(-2.75f, 1.85f, Back), 1.7f, seed: 4);
        model.Shelf(new(7, 1.5f, Back), 1.7f, seed: 2);
        model.Shelf(new(-5.2f, 1.5f, Back), 1.7f, seed: 3);
        model.Tyres(new(-2.15f, Floor, 3.1f), 4);
        model.Tyres(new(-2.85f, Floor, 2.7f), 2);
        model.Tyres(new(6.6f, Floor, 3.2f), 5);
        model.Drum(new(-3.2f, Floor, 3.5f), Pink);
        model.Drum(new(-3.9f, Floor, 3.4f), Cyan);
        model.Drum(new(7.5f, Floor, 3.4f), Yellow);
        model.Cone(new(1.75f, Floor, 2.3f));
        model.Cone(new(-2.3f, Floor, 1.2f));
        model.Bunting(new(-5.5f, 3.25f, 3.4f), new(-1.7f, 3.1f, 3.7f), 0.3f);
        model.Bunting(new(1.7f, 3.1f, 3.7f), new(7, 3.3f, 3.4f), 0.35f);
        // Raised by 0.003, so that the stripes do not lie in the floor's own plane.
        foreach (var side in (float[])[-1, 1])
            model.Panel(new(side * 1.75f - 0.04f, Floor + 0.003f, 1.2f), new(0.08f, 0, 0), new(0, 0, 2.7f), Enamel(Yellow));
    }

    static void Lights(Room room)
    {
        room.Spot(new(0, 4.2f, -0.6f), default, White, 34, 30, 0.5f);
        room.Spot(new(-2.4f, 3.6f, 2), new(-2.7f, 1, Back), WarmLight, 11, 45);
        room.Spot(new(2.4f, 3.6f, 1.8f), new(2.6f, 1, Back), WarmLight, 12, 45);
        room.Spot(new(5, 3.6f, 1.8f), new(5, 1, Back), WarmLight, 8, 50);
        const float wall = Back - 0.12f;
        room.Neon(Pink, 0.9f, 0.022f, new(-6.5f, 2.5f, wall), new(-1.9f, 2.5f, wall));
        room.Neon(Cyan, 0.9f, 0.022f, new(1.9f, 2.5f, wall), new(9.5f, 2.5f, wall));
        // Starts past the tool chest, whose top reaches x = 3.03.
        room.Neon(Violet, 0.7f, 0.018f, new(3.3f, Floor + 0.08f, wall), new(9.5f, Floor + 0.08f, wall));
        room.Neon(Violet, 0.7f, 0.018f, new(-6.5f, Floor + 0.08f, wall), new(-1.9f, Floor + 0.08f, wall));
        // Gives lamps at z = -3, -0.5 and 2, hung 0.2 below the ceiling.
        for (var z = -3f; z < 3; z += 2.5f)
            room.CeilingLamp(White, 0.25f, 0.12f, new(-2.5f, 4.4f, z), new(2.5f, 4.4f, z));
    }
}
