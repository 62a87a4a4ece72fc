/*
 * Builds the traffic's cars and wheels out of simple shapes. Each car starts with Body, gets its
 * Cabin on top and then its own details. Both draw their side view through Slab, with x across the
 * car, y up and z along it. The wheels are models of their own around their axle, and Body only
 * marks their places with dark discs at Axle.
 */
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.World;

namespace Dova.Tracks;

/// <summary>The cars that share the road with the race, without their wheels. They face +z.</summary>
static class TrafficModels
{
    /// <summary>
    /// In metres. Cars reach from -2.15 to 2.15 along z, and the axles lie 1.32 before and behind
    /// the middle.
    /// </summary>
    public const float Width = 1.9f, Length = 4.3f, WheelRadius = 0.38f, Axle = 1.32f;

    /// <summary>
    /// Half the length, so -Nose is the tail. Sill is the height of the body's lower edge.
    /// </summary>
    const float Nose = Length / 2, Sill = 0.3f;

    static readonly Paint Glass = Color.Rgb(0x1B2F66).Coat(0.92f, glow: 0.12f);
    static readonly Paint Chrome = Color.Rgb(0xD8DEF0).Coat(0.7f);

    public static Model Taxi()
    {
        var paint = Lacquer(WorldColors.Yellow);
        var car = Body(paint, 1.02f, 0.84f, 0, -0.84f).Cabin(paint, 1, 1.62f, (-1.5f, -1.05f), (1.1f, 0.5f), -0.25f)
            .Box(new(0, 1.8f, -0.25f), new(0.8f, 0.24f, 0.3f), 0.06f, WorldColors.OffWhite.Lamp(0.45f));
        foreach (var side in (float[])[-1, 1])
            for (var i = 0; i < 10; i++)
            {
                // Ten squares in two rows make a chequered band from -0.96 to 1.04. It lies 0.02
                // outside the flank, or it would coincide with the paint.
                var (x, y, z) = (side * (Width / 2 + 0.02f), 0.72f + i % 2 * 0.1f, -0.96f + i * 0.2f);
                car.Quad(new(x, y, z), new(x, y, z + 0.2f), new(x, y + 0.1f, z + 0.2f), new(x, y + 0.1f, z), Vector3.UnitX * side, WorldColors.Navy);
            }
        return car;
    }

    public static Model Coupe()
    {
        var paint = Lacquer(Color.Rgb(0xF2352F));
        var car = Body(paint, 0.94f, 0.84f, -0.45f).Cabin(paint, 0.92f, 1.42f, (-1.7f, -0.7f), (0.95f, 0.2f))
            .Box(new(0, 1.24f, 0.18f - Nose), new(Width, 0.06f, 0.4f), 0.03f, WorldColors.Navy.Coat(0.6f));
        // The posts reach from just below the waist at 0.94 into the wing. The stripes rest on the
        // roof, whose top is at 1.47.
        foreach (var side in (float[])[-1, 1])
            car.Box(new(side * 0.6f, 1.08f, 0.2f - Nose), new(0.06f, 0.3f, 0.2f), 0, WorldColors.Navy)
                .Box(new(side * 0.16f, 1.475f, -0.25f), new(0.18f, 0.01f, 0.95f), 0, WorldColors.OffWhite);
        return car;
    }

    public static Model Van()
    {
        var (paint, trim) = (Lacquer(WorldColors.OffWhite), Lacquer(WorldColors.Magenta));
        // The cargo box begins below the waist and reaches 0.17 past the cabin's upright rear, so
        // no gap shows between the three.
        var van = Body(Lacquer(WorldColors.RoyalBlue), 1.15f, 0.84f, 0.4f).Cabin(Lacquer(WorldColors.RoyalBlue), 1.12f, 1.85f, (0.2f, 0.2f), (1.65f, 1.15f))
            .Box(new(0, 1.75f, -0.88f), new(Width + 0.08f, 1.5f, 2.5f), 0.12f, paint, 2)
            .Box(new(0, 1.4f, -0.88f), new(Width + 0.1f, 0.22f, 2.53f), 0.02f, trim)
            .Box(new(0, 1.75f, -2.13f), new(0.04f, 1.3f, 0.04f), 0, WorldColors.Steel);
        // On each flank the smaller disc is a little thicker than the one behind it, so a ring of
        // trim remains around it.
        foreach (var side in (float[])[-1, 1])
            van.Box(new(side * 0.48f, 2, -2.13f), new(0.62f, 0.48f, 0.04f), 0.02f, Glass)
                .Box(new(side * 0.09f, 1.62f, -2.16f), new(0.04f, 0.24f, 0.05f), 0.01f, Chrome)
                .Add(new Model().Disc(0.4f, 0.02f, 0.005f, 28).Painted(trim).Moved(side * (Width / 2 + 0.045f), 2, -0.88f),
                    new Model().Disc(0.28f, 0.03f, 0.005f, 24).Painted(paint).Moved(side * (Width / 2 + 0.045f), 2, -0.88f));
        return van;
    }

    /// <summary>
    /// The cabin takes nearly the whole length, so it gets two pillars between its ends. The belt
    /// is 0.02 wider than the body and stands out on both sides.
    /// </summary>
    public static Model Camper() =>
        Body(Lacquer(Color.Rgb(0x22C3B0)), 1.25f, 0.84f, 0.1f, -0.84f)
            .Cabin(Lacquer(WorldColors.OffWhite), 1.22f, 1.95f, (-2.02f, -1.9f), (1.85f, 1.5f), -0.9f, 0.4f)
            .Box(new(0, 1.2f, -0.05f), new(Width + 0.02f, 0.1f, Length - 0.25f), 0.04f, Lacquer(WorldColors.OffWhite))
            .Ball(new(-0.35f, 2.14f, -0.2f), new(0.3f, 0.06f, 1.6f), 10, Lacquer(WorldColors.Orange))
            .Ball(new(0.35f, 2.14f, -0.3f), new(0.3f, 0.06f, 1.45f), 10, Lacquer(WorldColors.Magenta));

    /// <summary>Around its axle.</summary>
    public static Model Wheel()
    {
        // Each smaller disc is 0.01 thicker than the one before and so shows on both faces of the
        // wheel.
        var wheel = Model.Of(new Model().Disc(WheelRadius, 0.3f, 0.07f, 22).Painted(Color.Rgb(0x1A1C28)),
            new Model().Disc(WheelRadius * 0.68f, 0.31f, 0.015f, 20).Painted(Chrome),
            new Model().Disc(WheelRadius * 0.56f, 0.32f, 0.005f, 20).Painted(WorldColors.Navy));
        // Three bars through the middle, 60 degrees apart, make six spokes. They are thicker than
        // the discs and end on the chrome ring.
        for (var i = 0; i < 3; i++)
            using (wheel.At(Matrix4x4.CreateRotationX(i * MathF.PI / 3)))
                wheel.Box(Vector3.Zero, new(0.34f, WheelRadius * 1.16f, 0.075f), 0, Chrome);
        return wheel;
    }

    /// <summary>The same for a car that drives: of so few triangles that it stays round at any distance.</summary>
    public static Model RollingWheel()
    {
        const int Sides = 14;
        const float Half = 0.15f, Rim = WheelRadius * 0.68f;
        // The profile gives (across, radius) and leaves the middle open. The two flat discs below
        // close it.
        var wheel = new Model().Lathe(Sides, 30, new(-Half, Rim), new(-Half, WheelRadius), new(Half, WheelRadius), new(Half, Rim))
            .Painted(Color.Rgb(0x1A1C28));
        foreach (var side in (float[])[-1, 1])
        {
            // The profile runs outwards on the left and inwards on the right, the same way round
            // as the tyre's, so that both discs face out.
            wheel.Add(new Model().Lathe(Sides, 30, new(side * Half, side > 0 ? Rim : 0), new(side * Half, side > 0 ? 0 : Rim)).Painted(WorldColors.Navy));
            // The spokes are flat here and lie 0.01 before the disc, or the two would coincide.
            for (var i = 0; i < 3; i++)
                using (wheel.At(Matrix4x4.CreateRotationX(i * MathF.PI / 3) * Matrix4x4.CreateTranslation(side * (Half + 0.01f), 0, 0)))
                    wheel.Quad(new(0, -Rim, -0.05f), new(0, -Rim, 0.05f), new(0, Rim, 0.05f), new(0, Rim, -0.05f), Vector3.UnitX * side, Chrome);
        }
        return wheel;
    }

    /// <summary>It glows a little, or at night nobody would see it coming.</summary>
    static Paint Lacquer(Color color) => color.Coat(0.75f, glow: 0.13f);

    /// <param name="seams">How far along the doors begin and end.</param>
    static Model Body(Paint paint, float waist, params float[] seams)
    {
        // The outline gives (along, up) from the tail's lower corner forwards. The bonnet falls by
        // 0.12 from z = 1 to the nose.
        var body = new Model().Slab(Width, 0.1f, paint, Outline.Rounded(0.2f, 3,
            new(-Nose, Sill), new(Nose, Sill), new(Nose, waist - 0.12f), new(1, waist), new(-Nose, waist)));
        foreach (var end in (float[])[-1, 1])
        {
            body.Box(new(0, 0.42f, end * Nose), new(Width - 0.05f, 0.18f, 0.2f), 0.06f, Chrome)
                .Box(new(0, 0.64f, end * Nose), new(end > 0 ? 0.8f : 0.5f, 0.17f, 0.04f), 0, end > 0 ? WorldColors.Navy : WorldColors.OffWhite);
            // In the two seam loops end stands for the left and right flank, not for rear and
            // front. A seam stops 0.06 short of sill and waist: with a waist of 1.02 it runs from
            // 0.36 to 0.96.
            foreach (var z in seams)
                body.Box(new(end * Width / 2, (waist + 0.3f) / 2, z), new(0.01f, waist - 0.42f, 0.025f), 0, WorldColors.Navy);
            // The first seam is the front edge of the foremost door and gets no handle. Each later
            // one is a door's rear edge, with the handle 0.16 ahead of it. The slice needs at
            // least one seam.
            foreach (var z in seams[1..])
                body.Box(new(end * Width / 2, waist - 0.17f, z + 0.16f), new(0.06f, 0.045f, 0.18f), 0.015f, Chrome);
            // Here end means front or rear again: pale lamps before, red ones behind. The dark
            // disc is 0.07 larger than the wheel, to show around it.
            foreach (var side in (float[])[-1, 1])
                body.Box(new(side * 0.64f, 0.7f, end * (Nose - 0.02f)), new(0.4f, 0.19f, 0.12f), 0.04f,
                        end > 0 ? Color.Rgb(0xFFF2C8).Lamp(0.75f) : Color.Rgb(0xFF2020).Lamp(0.6f))
                    .Add(new Model().Disc(WheelRadius + 0.07f, 0.06f, 0.01f, 24).Painted(WorldColors.Navy)
                        .Moved(side * (Width / 2 - 0.02f), 0.45f, end * Axle));
        }
        return body;
    }

    /// <summary>Glass all round under a roof. Rear and front say how far along they are at the foot and at the top.</summary>
    static Model Cabin(this Model car, Paint paint, float foot, float top, (float Foot, float Top) rear, (float Foot, float Top) front,
        params float[] pillars)
    {
        const float Inside = Width - 0.24f;
        // The cars pass a foot slightly below their waist, so the glass starts inside the body.
        // The roof juts out 0.04 at the sides and 0.07 at the ends.
        car.Slab(Inside, 0.04f, Glass, [new(rear.Foot, foot), new(front.Foot, foot), new(front.Top, top), new(rear.Top, top)])
            .Box(new(0, top, (rear.Top + front.Top) / 2), new(Inside + 0.08f, 0.1f, front.Top - rear.Top + 0.14f), 0.045f, paint, 1);
        foreach (var x in (float[])[-Inside / 2, Inside / 2])
        {
            // Pillars stand upright, with one z for foot and top, while the rear and front posts
            // follow the slant of the glass. One pillar thus makes three tubes a side.
            foreach (var (low, high) in pillars.Select(z => (z, z)).Append(rear).Append(front))
                car.Tube([new(x, foot - 0.04f, low), new(x, top, high)], 0.06f, 5, paint);
            // The factor moves the mirror out from the glass to 1.01, past the body's flank at
            // 0.95.
            car.Box(new(x * 1.22f, foot + 0.1f, front.Foot - 0.2f), new(0.2f, 0.13f, 0.08f), 0.03f, paint);
        }
        return car;
    }

    /// <summary>A side view of (along, up), drawn out across the car.</summary>
    static Model Slab(this Model car, float width, float bevel, Paint paint, Vector2[] side)
    {
        // The quarter turn takes the outline's first axis from x to +z, so larger values lie
        // nearer the nose.
        using (car.At(Matrix4x4.CreateRotationY(-MathF.PI / 2)))
            return car.Plate(side, width, bevel, paint);
    }
}
