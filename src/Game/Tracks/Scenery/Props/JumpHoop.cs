using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A ring of light over the gap that shows the line to fly.</summary>
public static class JumpHoop
{
    const float Radius = 11;

    /// <summary>Further up its foot would stand in the way.</summary>
    const float HighestLift = 1;

    public static void Add(Scenery world, Frame place)
    {
        // Whole above the water, if it can be.
        var lift = Math.Clamp(Ground.WaterLevel + Radius + 1 - place.Position.Y, 0, HighestLift);
        using var _ = world.At(place.Matrix * Matrix4x4.CreateTranslation(0, lift, 0));
        world.Surface.LastingTube(Ring(Radius, 0), _ => 0.6f, 8, WorldColors.RoyalBlue.Coat(0.6f));
        world.Surface.LastingTube(Ring(Radius - 0.66f, -0.15f), _ => 0.26f, 6, WorldColors.Magenta.Lamp(0.66f));
        for (var i = 0; i < 12; i++)
        {
            var angle = MathF.Tau * (i + 0.5f) / 12;
            using (world.Surface.At(Matrix4x4.CreateTranslation(0, Radius, -0.1f) * Matrix4x4.CreateRotationZ(angle)))
            {
                world.Surface.Box(Vector3.Zero, new(2.2f, 1.6f, 1.5f), 0.25f, WorldColors.OffWhite.Coat(0.5f));
                world.Surface.Box(new(0, 0, -0.7f), new(1.4f, 0.7f, 0.24f), 0.08f, WorldColors.Yellow.Lamp(0.6f));
            }
        }
    }

    /// <summary>Closed, about z.</summary>
    public static Vector3[] Ring(float radius, float z) =>
        [.. Enumerable.Range(0, 33).Select(i => new Vector3(MathF.Sin(MathF.Tau * i / 32f) * radius,
            MathF.Cos(MathF.Tau * i / 32f) * radius, z))];
}
