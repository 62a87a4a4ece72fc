using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>Lets the rider give way to each landing.</summary>
public sealed class RigLandingFeature : RigFeatureBase
{
    /// <summary>The weight of the layer over the seconds of a landing at <see cref="maxLandingSpeed"/>.</summary>
    public AnimationCurve landingAnimationCurve = AnimationCurve.Ease(0, 1, 1, 0);
    public float maxLandingSpeed = 20;
    public int landingAnimationLayerIndex = LandingLayer.Index;

    /// <summary>It plays at a speed between these, by how hard the landing was.</summary>
    public bool useSpeedMultiplier;
    public Vector2 landingAnimationSpeedMultiplierMinMax = Vector2.One;

    LandingLayer landing = null!;

    public bool IsPlayingLandingAnimation => landing.IsPlaying;

    public override void Initialize(RigContext context)
    {
        base.Initialize(context);
        landing = new LandingLayer(animator, landingAnimationCurve, landingAnimationLayerIndex);
    }

    public override void OnEnable() => carController.Landed += OnLanded;

    public override void OnDisable()
    {
        carController.Landed -= OnLanded;
        landing.Stop();
    }

    public override void ResetOnRespawn() => landing.Stop();

    public override void LateUpdate()
    {
        landing.Advance(Time.DeltaTime);
        rigState.IsLanding = landing.IsPlaying;
    }

    void OnLanded(float speed) =>
        landing.Land(speed / maxLandingSpeed, useSpeedMultiplier ? landingAnimationSpeedMultiplierMinMax : Vector2.One);
}
