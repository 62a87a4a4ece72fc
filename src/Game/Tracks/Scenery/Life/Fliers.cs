/*
 * Hangs a theme's balloons, birds, kites, lights and fireworks over the road. Build walks along
 * the track in uneven steps, opens a frame there that looks along the road, and lets the dice
 * choose one kind for each stop. The helpers build in that frame, where x is across the road and z
 * ahead, and hand their motion to Motions. Motions runs a pose once for 0 and once for 1 and pairs
 * up the corners, so random draws must be made outside the pose.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

public enum Flier { Balloon, Gulls, Kite, Lanterns, Fireworks, Searchlight }

/// <summary>What a theme has in its sky, all along the road.</summary>
public static class Fliers
{
    const float Spacing = 95;

    public static void Build(Scenery world, TrackLine track, Theme theme)
    {
        var dice = new RandomSource(8);
        // An empty list ends the loop before anything is picked from it. Steps vary from 66.5 to
        // 123.5.
        for (var distance = 110f; theme.Aloft.Length > 0 && distance < track.Length; distance += Spacing * dice.Range(0.7f, 1.3f))
        {
            var (frame, side) = (track.FrameAt(distance), dice.Chance(0.5) ? -1 : 1);
            // Lasts until the end of this turn of the loop, so the positions in the cases below
            // are relative to the road here.
            using var _ = world.At(frame.Position, frame.Heading());
            var color = dice.Pick(theme.Accents);
            switch (dice.Pick(theme.Aloft))
            {
                case Flier.Balloon:
                    var place = new Vector3(side * dice.Range(40f, 200f), dice.Range(75f, 150f), 200);
                    // Drifts towards the other side of the road, as its way across has the
                    // opposite sign to its place.
                    world.Roaming.Travels(Balloon(dice.Range(11f, 16f), color)
                        .Moved(place), Motion.Drift, dice.Range(0f, 1f), new(-side * 70, 24, 0));
                    break;
                case Flier.Gulls:
                    AddGulls(world.Moving, side, dice);
                    break;
                case Flier.Kite:
                    AddKite(world.Moving, side, color, dice);
                    break;
                case Flier.Lanterns:
                    AddLanterns(world.Roaming, dice);
                    break;
                case Flier.Fireworks:
                    for (var i = 0; i < 3; i++)
                        AddFirework(world.Roaming, new(dice.Range(-110f, 110f), dice.Range(60f, 100f), dice.Range(240f, 380f)),
                            dice.Pick(theme.Accents), dice);
                    break;
                case Flier.Searchlight:
                    world.Glow.LightBeam(new(side * 70, 0, 200), new(-side * dice.Range(10f, 90f), 330, 230), 16, color, 0.2f);
                    break;
            }
        }
    }

    static Model Balloon(float radius, Color color)
    {
        // The shape is drawn for radius 1 and scaled as a whole at the end, basket included: at
        // radius 12 the crown is 12 above the centre and the basket 18.6 below.
        var shape = Profile.Smooth(new(0.16f, -1.25f), new(0.3f, -1.05f), new(0.62f, -0.7f), new(0.92f, -0.2f), new(1, 0.2f),
            new(0.85f, 0.62f), new(0.5f, 0.9f), new(0, 1));
        var mesh = new Model();
        mesh.Gores(16, shape, color.Lamp(0.17f), WorldColors.OffWhite.Lamp(0.15f), width: 2);
        return mesh.Box(new(0, -1.55f, 0), new(0.2f, 0.16f, 0.2f), 0, WorldColors.Wood).Placed(Matrix4x4.CreateScale(radius));
    }

    /// <summary>They stand in the wind over the road.</summary>
    static void AddGulls(Model mesh, int side, RandomSource dice)
    {
        var white = WorldColors.OffWhite.Lamp(0.2f);
        // Place, tilt and phase are drawn once for each gull, before its pose, so both poses show
        // the same bird and the seven don't beat their wings together.
        for (var i = 0; i < 7; i++)
            using (mesh.At(Matrix4x4.CreateRotationZ(dice.Range(-0.3f, 0.3f))
                * Matrix4x4.CreateTranslation(side * dice.Range(-8f, 22f), dice.Range(11f, 19f), dice.Range(-15f, 15f))))
                mesh.Moves(Motion.Cheer, dice.Range(0f, 1f), t =>
                {
                    mesh.Ball(new(0, 0.2f * t, 0), new(0.25f, 0.22f, 0.8f), 5, white);
                    foreach (var x in (float[])[-1, 1])
                    {
                        // The wings beat against the body: from pose 0 to pose 1 the tips fall
                        // from 0.7 to -0.5 while the body rises by 0.2.
                        var (bend, tip) = (new Vector3(x * 0.9f, 0.55f - 0.4f * t, 0.2f), new Vector3(x * 2, 0.7f - 1.2f * t, -0.2f));
                        mesh.Sweep(Frame.Along([new(0, 0.2f * t, 0), bend, tip]), Profile.Circle(0.14f, 3), white);
                    }
                });
    }

    static void AddKite(Model mesh, int side, Color color, RandomSource dice)
    {
        var (foot, rest) = (new Vector3(side * 24, -8, 0), new Vector3(side * dice.Range(12f, 22f), dice.Range(20f, 30f), 8));
        mesh.Moves(Motion.Bob, dice.Range(0f, 1f), t =>
        {
            var place = rest + new Vector3(side * 4 * t, 2 * t, 0);
            // Drawn before the kite's own frame is opened, because both ends are given in the
            // road's frame. The foot stays where it is and the upper end follows the kite.
            mesh.Sweep(Frame.Along([foot, place]), Profile.Circle(0.04f, 3), WorldColors.OffWhite);
            using var _ = mesh.At(Matrix4x4.CreateRotationZ(side * (0.4f - 0.7f * t)) * Matrix4x4.CreateTranslation(place));
            // Two halves that meet along x = 0 make the diamond.
            mesh.Plate([new(0, 2.4f), new(-2.2f, 0.6f), new(0, -3.4f)], 0.1f, 0, color.Lamp(0.22f))
                .Plate([new(0, 2.4f), new(0, -3.4f), new(2.2f, 0.6f)], 0.1f, 0, WorldColors.OffWhite.Lamp(0.2f));
            // Six bows hang from y -4.2 down to -9.2. Adding t * 3 to the sine shifts the wave
            // along the tail, so it wriggles between the poses.
            for (var bow = 1; bow <= 6; bow++)
                mesh.Ball(new(MathF.Sin(bow * 1.1f + t * 3) * 0.8f, -3.2f - bow, 0), new(0.5f, 0.25f, 0.2f), 4, color.Lamp(0.22f));
        });
    }

    static void AddLanterns(Model mesh, RandomSource dice)
    {
        for (var i = 0; i < 16; i++)
        {
            var lantern = new Model().Ball(new(dice.Range(-50f, 50f), dice.Range(24f, 60f), dice.Range(-50f, 50f)), new(0.7f, 1, 0.7f), 5,
                Color.Rgb(0xFF9A3C).Lamp(0.55f));
            // Each lantern has its own phase, so the sixteen don't rise in step.
            mesh.Travels(lantern, Motion.Drift, dice.Range(0f, 1f), new(10, 30, 0));
        }
    }

    static void AddFirework(Model mesh, Vector3 centre, Color color, RandomSource dice)
    {
        const int sparks = 40;
        var (radius, phase) = (dice.Range(24f, 42f), dice.Range(0f, 1f));
        var shell = new Model();
        for (var i = 0; i < sparks; i++)
        {
            // A spark is a streak over the outer third of its way: at radius 30 it runs from 20.4
            // to 30 from the centre. Every fourth is lighter, ten of the forty.
            var way = dice.OnUnitSphere() * radius;
            shell.Sweep(Frame.Along([way * 0.68f, way]), Profile.Circle(0.42f, 3), color.Lamp(0.8f).Lighter(i % 4 == 0 ? 0.6f : 0));
        }
        // The shell is built once beforehand, so both poses have the same sparks in the same
        // order. Pose 1 shrinks it to a thousandth, nearly a point. Scaling comes before the move
        // to the centre, so it bursts from there and not from the frame's origin.
        mesh.Moves(Motion.Burst, phase, t =>
        {
            using (mesh.At(Matrix4x4.CreateScale(1 - t * 0.999f) * Matrix4x4.CreateTranslation(centre)))
                mesh.Add(shell);
        });
    }
}
