/*
 * Builds the cone as a single loose body of mass 3 that plays a sound when a car hits it; unlike
 * the breakable obstacles, it has no separate pieces.
 */
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Physics;
using Dova.World;
using Weftline;

namespace Dova.Core.Gameplay.Obstacles;

/// <summary>A cone to knock over.</summary>
static class ConeTemplate
{
    const float Height = 0.8f, Radius = 0.24f;

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register() => Templates.Register("Track/Cone", Create);

    static SceneObject Create()
    {
        var cone = new SceneObject("Cone") { Layer = GameLayers.Debris };
        cone.AddComponent<RacetrackRelative>();
        cone.AddComponent<RigidBody>(body => body.Mass = 3);
        // The origin is at the foot, so the box is raised by half its height.
        cone.AddComponent<BoxCollider>(box => (box.Center, box.Size) = (new(0, Height / 2, 0), new(Radius * 2, Height, Radius * 2)));
        cone.AddComponent<SoftObstacle>().OnCarCollision.Add(cone.AddSound("hit-soft"), cue => cue.Play());
        var model = new Model().Box(new(0, 0.04f, 0), new(0.56f, 0.08f, 0.56f), 0.02f, WorldColors.Navy);
        Band(0.08f, 0.34f, WorldColors.Orange);
        Band(0.34f, 0.52f, WorldColors.OffWhite);
        Band(0.52f, Height, WorldColors.Orange);
        return cone.Show(model);

        // The radius depends on height alone, so neighbouring bands meet without a step: both have
        // 0.24 * 0.76 = 0.18 at height 0.34.
        void Band(float from, float to, Color color) => model.Loft(Footprint.Round(12),
            [.. Profile.Bevelled(0, new(Radius * (1.1f - from), from), new(Radius * (1.1f - to), to))], color.Coat(0.3f));
    }
}
