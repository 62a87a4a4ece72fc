/*
 * Fits a car's template with its engine emulator, voice, impact and boost effects, dissolve and
 * invincibility. Most parts are added or filled through PartValues.Of("Car"), some under a key,
 * and are wired to each other here. The emulator comes first because the voice is handed it, and
 * the sources of shakes and sparks hang on a Ground object set at the road's height below the
 * root.
 */
using Dova.Audio;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Rendering;
using Vell;

namespace Dova.VFX;

/// <summary>Gives the template of cars what is seen and heard of a car whatever it rides.</summary>
static class CarEffectParts
{
    /// <summary>Of the road in the car's space, with its springs at rest.</summary>
    const float RoadHeight = -0.25f;

    static readonly Color Cyan = Color.Rgb(0x2BD9FF), Yellow = Color.Rgb(0xFFC531);

    public static void Add(SceneObject car, SceneObject root, ViewModelComponent viewModel)
    {
        var values = PartValues.Of("Car");
        var emulator = values.Add<CarEngineEmulator>(car);
        car.AddComponent<CarVoice>(voice =>
            (voice.Config, voice.emulator) = (Assets.Require<CarVoiceConfig>("audio/CarVoiceConfig"), emulator));

        var ground = new SceneObject("Ground", root);
        ground.Transform.LocalPosition = Vector3.UnitY * RoadHeight;
        // Measured from Ground, so 0.9 up is 0.65 above the root.
        var middle = Vector3.UnitY * 0.9f;
        values.Add<CarEffects>(car, effects =>
        {
            // Two impulse sources sit on the one object, so each is added under its own key.
            effects.groundShakeImpulse = values.Add<ImpulseSource>(ground, key: "Landing shake");
            effects.boosterImpulse = values.Add<ImpulseSource>(ground, key: "Boost shake");
            effects.frictionSparks = ParticleKit.Sparks(ground).Aim(middle, new(0, 0.3f, -1));
            effects.groundSparks = values.Fill(ParticleKit.Sparks(ground), "Landing sparks").Aim(Vector3.UnitY * 0.1f, new(0, 0.4f, -1));
            effects.addChargeEffect = ParticleKit.PickUp(ground, Cyan).Aim(middle, Vector3.UnitZ);
            effects.trickChargeEffect = ParticleKit.PickUp(ground, Yellow).Aim(middle, Vector3.UnitZ);
        });

        values.Add<VehicleDissolveTransitionEffect>(ground, transition =>
        {
            transition.dissolveEffect = values.Add<DissolveTransitionEffect>(ground, dissolve => dissolve.dissolveMap = Rags.Value);
            transition.burst = values.Fill(ParticleKit.Sparks(ground), "Glitter").Aim(middle, Vector3.UnitY);
        });
        root.AddComponent<InvincibilityEffect>();
        root.AddComponent<InvincibilityEffectBinder>(binder => binder.play.To(viewModel, nameof(CarViewModel.IsInvincible)));
    }

    /// <summary>
    /// Noise for the dissolve, drawn at first use and then shared by later calls. The seed is
    /// fixed, so the 32 by 32 bytes come out alike in each run.
    /// </summary>
    static readonly Lazy<PixelTexture> Rags = new(() =>
    {
        const int Side = 32;
        var (texture, dice) = (new PixelTexture(Side, Side) { IsData = true }, new RandomSource(3));
        for (var i = 0; i < texture.Pixels.Length; i++)
            texture.Pixels[i] = (byte)dice.Range(0, 256);
        return texture;
    });
}
