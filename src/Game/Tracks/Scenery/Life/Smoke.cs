/*
 * Stacks seven balls along one curved trail, each built by its own callback for a time t.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A plume that billows from the origin and leans with the wind.</summary>
public static class Smoke
{
    public static void Add(Scenery world, float radius, Color color, RandomSource dice)
    {
        for (var i = 0; i < 7; i++)
        {
            var puff = i + dice.Range(-0.2f, 0.2f);
            world.Roaming.Moves(Motion.Bob, 1 - i / 7f, t =>
            {
                var age = puff + t * 0.6f;
                // Drift grows with the square of age but height only linearly: age 1 gives 0.22
                // and 1.3, age 6 gives 7.92 and 7.8.
                world.Roaming.Ball(new Vector3(age * age * 0.22f, age * 1.3f, 0) * radius, new Vector3(0.7f + age * 0.25f) * radius, 8,
                    color.Lamp(0.15f));
            });
        }
    }
}
