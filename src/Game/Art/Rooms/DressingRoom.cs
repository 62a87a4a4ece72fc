/*
 * Builds the locker room and bakes light into it, giving three meshes: the fixed room, the turning
 * plate and the door that opens. Make fills a Room with solid things, glowing things and lamps,
 * and calls Bake only after the last lamp, since Bake lights with the lamps added by then. The
 * helpers share the constants for floor, back wall and lockers, so that doors, shelves and
 * belongings meet.
 */
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.Engine.Modelling;
using static Dova.Art.Rooms.RoomPaints;

namespace Dova.Art.Rooms;

/// <summary>The locker room: two rows of lockers and a ring of light between them. The top of its turntable is the origin.</summary>
public sealed record DressingRoom() : MeshLevelsRecipe("rooms/dressing-room")
{
    public const float PlateRadius = 0.62f, LockerWidth = 0.52f, LockerHeight = 1.85f;

    const float Floor = -0.12f, Back = 2.9f, Alcove = 1.3f, LockerDepth = 0.45f, LockerFoot = Floor + 0.1f;
    const int LockersInRow = 9;

    public static Bounds Walls => new(new Vector3(-6.5f, Floor, -6), new Vector3(6.5f, 4.2f, Back));

    /// <summary>The foot of the hinge of the one door that opens: the first to the left of the ring.</summary>
    public static Vector3 Hinge => new(-Alcove - LockerWidth, LockerFoot, Back - LockerDepth);

    protected override Mesh[] Make()
    {
        var room = new Room(new Color(0.36f, 0.30f, 0.58f));
        var bricks = Bricks(Color.Rgb(0x7A58B0), 0.13f);
        room.Solid.Shell(Walls, Chequers(Color.Rgb(0x6A5CA8), 0.55f), bricks);
        // Cells of 0.08, against 0.3 on the side walls, let the light of the halo and the spots
        // vary finely here. Doubling Max.X gives the width only while the room is symmetric about
        // x = 0.
        room.Solid.Panel(new(Walls.Min.X, Floor, Back), new(Walls.Max.X * 2, 0, 0), new(0, Walls.Max.Y - Floor, 0), bricks, 0.08f);
        room.Plinth(PlateRadius, -Floor, Pink);
        Halo(room);
        foreach (var side in (float[])[-1, 1])
        {
            Lockers(room.Solid, side);
            Bench(room.Solid, new(side * 2.9f, Floor, 1.5f));
            room.Neon(side < 0 ? Pink : Cyan, 0.8f, 0.02f, new(side * (Alcove + 0.1f), 2.55f, Back - 0.12f),
                new(side * 6.2f, 2.55f, Back - 0.12f));
            room.Spot(new(side * 2.2f, 3.6f, 0.2f), new(side * 2.3f, 0.9f, Back), WarmLight, 17, 42);
            room.Spot(new(side * 4.6f, 3.6f, 0.2f), new(side * 4.6f, 0.9f, Back), WarmLight, 11, 42);
            room.Solid.Bunting(new(0, 3.1f, 2.4f), new(side * 5, 3.1f, 2.4f), 0.35f);
        }
        Belongings(room.Solid);
        room.Spot(new(0, 3.9f, -0.6f), default, White, 26, 24, 0.4f);
        room.Neon(White, 0.3f, 0.06f, new(-2, 4, -2), new(2, 4, -2));
        // RoomArt picks a mesh by the number of its RoomPart, so this order must match that enum.
        // The door is moved to its hinge before baking to catch the light of its closed place; the
        // origin given to RoomArt.Show can take Hinge off again.
        return [room.Bake(), room.Bake(Furniture.TurningPlate(PlateRadius, Color.Rgb(0x4A3A88), Cyan)),
            room.Bake(Door(Orange).Moved(Hinge))];
    }

    /// <summary>A sunburst in a ring of neon, which sets off whatever the rider wears.</summary>
    static void Halo(Room room)
    {
        const int rays = 28;
        var middle = new Vector3(0, 1.12f, Back - 0.06f);
        var rim = Furniture.Ring(middle, Vector3.UnitX * 1.12f, Vector3.UnitY * 1.12f, rays * 2);
        for (var i = 0; i < rays * 2; i++)
        {
            // Two slices make a ray: i / 2 % 2 gives slices 0 and 1 the lighter rim, 2 and 3 the
            // darker. Each triangle has corners of its own, which keeps the edges between rays
            // sharp.
            var (inner, outer) = (Unlit(Color.Rgb(0xB478F0)), Unlit(Color.Rgb(i / 2 % 2 == 0 ? 0x5A34B8u : 0x40248Cu)));
            room.Glowing.Triangle(room.Glowing.AddVertex(middle, -Vector3.UnitZ, inner),
                room.Glowing.AddVertex(rim[i], -Vector3.UnitZ, outer),
                room.Glowing.AddVertex(rim[i + 1], -Vector3.UnitZ, outer));
        }
        room.Neon(Cyan, 0.55f, 0.022f, [.. rim.Select(point => point - Vector3.UnitZ * 0.06f)]);
        room.Solid.Tube(Furniture.Ring(middle, Vector3.UnitX * 1.19f, Vector3.UnitY * 1.19f), 0.04f, 6, DarkSteel);
    }

    static void Lockers(Model model, float side)
    {
        Color[] doors = [Color.Rgb(0x22A8C8), Color.Rgb(0x3A6CD8), Color.Rgb(0x22A8C8), Color.Rgb(0xE8487E)];
        for (var i = 0; i < LockersInRow; i++)
        {
            // The hinge is at the lower x of a locker in both rows. On the left, i = 0 gives -(1.3
            // + 0.26) - 0.26 = -1.82, the same x as Hinge.
            var hinge = new Vector3(side * (Alcove + (i + 0.5f) * LockerWidth) - LockerWidth / 2, LockerFoot, Back - LockerDepth);
            using var place = model.At(hinge);
            foreach (var x in (float[])[0, LockerWidth])
                model.Beam(new(x, -0.1f, LockerDepth / 2), new(x, LockerHeight, LockerDepth / 2), new(0.03f, 0, LockerDepth), DarkSteel);
            foreach (var y in (float[])[-0.05f, 0.95f, LockerHeight + 0.03f])
                model.Box(new(LockerWidth / 2, y, LockerDepth / 2 + 0.01f), new(LockerWidth, 0.08f, LockerDepth), 0, DarkSteel);
            // The door at Hinge is left out here, because Make bakes it as a mesh of its own.
            // Adding 3 gives the left row's i = 1 the first colour, which i = 0 has on the right.
            if (side > 0 || i > 0)
                model.Add(Door(doors[(i + (side > 0 ? 0 : 3)) % doors.Length]));
        }
    }

    /// <summary>From the foot of its hinge.</summary>
    static Model Door(Color color)
    {
        const float middle = LockerWidth / 2;
        var door = new Model();
        var paint = Enamel(color);
        door.Box(new(middle, LockerHeight / 2, 0), new(LockerWidth - 0.03f, LockerHeight - 0.02f, 0.02f), 0.005f, paint.Darker(0.3f));
        // The divided panel lies 0.004 in front of the box and gives baked light enough corners to
        // vary over the door.
        door.Panel(new(0.03f, 0.025f, -0.014f), new(LockerWidth - 0.06f, 0, 0), new(0, LockerHeight - 0.05f, 0), paint, 0.09f);
        for (var i = 0; i < 4; i++)
            foreach (var y in (float[])[0.16f, 1.55f])
                door.Box(new(middle, y + i * 0.05f, -0.018f), new(0.28f, 0.018f, 0.014f), 0.005f, paint.Darker(0.6f));
        door.Box(new(middle, 1.38f, -0.018f), new(0.15f, 0.08f, 0.01f), 0.004f, Enamel(White));
        door.Box(new(LockerWidth - 0.09f, 0.95f, -0.03f), new(0.035f, 0.18f, 0.035f), 0.012f, Steel);
        return door;
    }

    static void Bench(Model model, Vector3 foot)
    {
        using var place = model.At(foot);
        // Three slats, at -0.13, 0 and 0.13; the limit of 0.2 leaves room for rounding in the sum.
        for (var z = -0.13f; z < 0.2f; z += 0.13f)
            model.Beam(new(-1.1f, 0.42f, z), new(1.1f, 0.42f, z), new(0, 0.045f, 0.115f), Wood);
        foreach (var x in (float[])[-0.9f, 0.9f])
            model.Box(new(x, 0.2f, 0), new(0.06f, 0.4f, 0.34f), 0.01f, DarkSteel);
    }

    static void Belongings(Model model)
    {
        // These follow from Lockers and Bench: the top board ends 0.07 above LockerHeight, and the
        // slats end 0.4425 above the floor.
        const float top = LockerFoot + LockerHeight + 0.07f, seat = Floor + 0.44f, wall = Back - 0.25f;
        for (var i = 0; i < 12; i++)
        {
            // Even i goes left and odd i right, in pairs from 1.6 out to 5.0. The test below gives
            // each pair one trophy and one helmet, which swap sides from pair to pair.
            var foot = new Vector3((i % 2 * 2 - 1) * (1.6f + i / 2 * 0.68f), top, wall);
            if (i % 4 is 0 or 3)
                model.Trophy(foot, 0.5f - i % 3 * 0.07f, i % 8 == 3 ? Steel : Gold);
            else
                model.Helmet(foot, Bright[i % Bright.Length], i % 2 - 0.5f);
        }
        // Stands on the middle board, whose top is at 0.95 + 0.04, behind the door that opens.
        model.Duck(Hinge + new Vector3(LockerWidth / 2, 0.99f, 0.2f), 0.34f);
        model.Helmet(new(2.1f, seat, 1.5f), Yellow, 0.6f);
        model.Box(new(2.7f, seat + 0.04f, 1.5f), new(0.42f, 0.08f, 0.3f), 0.03f, White, 2);
        model.Box(new(2.72f, seat + 0.115f, 1.5f), new(0.38f, 0.07f, 0.28f), 0.03f, Pink, 2);
        model.Rod(new(-2.75f, seat + 0.15f, 1.5f), new(-2.1f, seat + 0.15f, 1.5f), 0.16f, 16, 0.4f, Yellow);
        foreach (var x in (float[])[-2.57f, -2.28f])
            model.Rod(new(x - 0.02f, seat + 0.15f, 1.5f), new(x + 0.02f, seat + 0.15f, 1.5f), 0.166f, 16, 0.05f, Navy);
        model.Cylinder(new(-1.92f, seat, 1.42f), 0.04f, 0.2f, 12, 0.01f, Enamel(Lime));
    }
}
