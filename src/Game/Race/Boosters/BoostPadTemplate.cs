using Dova.Core.Cars;
using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Physics;
using Dova.VFX;
using Dova.World;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>A pad on the road that speeds cars up, under a sign that is seen from afar.</summary>
static class BoostPadTemplate
{
    const float Width = 3, Length = 5.4f;

    /// <summary>Riders pass below.</summary>
    const float SignHeight = 3.2f;

    static readonly Vector2[] Arrow = [new(-1.1f, -0.5f), new(0, 0.3f), new(1.1f, -0.5f), new(1.1f, 0.1f), new(0, 0.9f), new(-1.1f, 0.1f)];

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register() => Templates.Register(TrackObjectRules.BoostPad, Create);

    static SceneObject Create()
    {
        var pad = new SceneObject("Boost pad") { Layer = GameLayers.Trigger };
        pad.AddComponent<RacetrackRelative>();
        pad.AddComponent<RacetrackRelativeLocatorTarget>(target => target.LocatorFlags = LocatorTargetFlags.SpeedBooster);
        pad.AddComponent<BoxCollider>(box => (box.Center, box.Size, box.IsTrigger) = (new(0, 1, 0), new(Width, 2, Length), true));
        var light = ParticleKit.PickUp(pad, WorldColors.Cyan);
        pad.AddComponent<CarPhysicalTrigger>(trigger => trigger.OnTriggerEntered.Add(light, particles => particles.Play()));
        pad.AddComponent<SpeedBoosterTrigger>(trigger => trigger.speedModifierTag = "pad");
        pad.AddComponent<CarNitroCharger>(charger => charger.chargerType = ChargeHolderType.Pad);

        var solid = new Model();
        solid.Box(new(0, 0.02f, 0), new(Width, 0.05f, Length), 0, WorldColors.Navy.Coat(0.5f));
        foreach (var x in (float[])[-1, 1])
            solid.Box(new(x * Width / 2, 0.06f, 0), new(0.14f, 0.12f, Length), 0.04f, WorldColors.Cyan.Lamp(0.5f));
        for (var i = 0; i < 3; i++)
            using (solid.At(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0.05f, (i - 1) * 1.6f - 0.2f)))
                solid.Plate(Arrow, 0.04f, 0, WorldColors.Cyan.Lamp(0.7f));
        for (var i = 0; i < 2; i++)
            using (solid.At(0, SignHeight + 0.5f + i * 0.8f, 0))
                solid.Plate(Arrow, 0.1f, 0.02f, WorldColors.Cyan.Lamp(0.5f));
        // Between the arrows it can bend.
        foreach (var z in (float[])[-0.9f, 0.9f])
        {
            var (ahead, behind) = solid.Split(point => point.Z - z);
            solid = ahead.Add(behind);
        }
        var mesh = solid.ToMesh();
        mesh.StaysWhole = true;
        pad.Show(mesh).AddComponent<BentAlongRoad>();
        pad.AddGlow(new(0, SignHeight + 0.9f, 0.1f), 2, WorldColors.Cyan, 0.15f);
        pad.HideFromAfar(Length);
        return pad;
    }
}
