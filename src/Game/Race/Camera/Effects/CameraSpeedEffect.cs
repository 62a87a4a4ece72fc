/*
 * Blends between speed profiles and applies the result to the track camera, the post-processing
 * and the wind. Each request ends in ActivateProfile, which starts a blend from the values shown
 * at that moment and makes its first step at once; OnUpdate makes the further steps. When no blend
 * runs, OnUpdate returns from a there-and-back blend or chooses between the normal and the loop
 * profile. OnLateUpdate derives blur and noise from the blended values and the car's speed.
 * Construct has to run before any profile is activated, and without a target car only the blending
 * works.
 */
using Dova.Camera.CameraSpeedEffect;
using Dova.CarPhysics;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Rendering;
using Dova.Postprocessing;

namespace Dova.Camera.Effects;

/// <summary>Lets speed be felt: blur, a wider view, unrest, split colours and wind, as the profile of the moment wants them.</summary>
public sealed class CameraSpeedEffect : Component
{
    const float MaxBlurIntensity = 2;

    /// <summary>Fast enough to complete a blend within the call.</summary>
    const float AtOnce = 1000;

    /// <summary>The height of the bike's up, below which it rides a loop.</summary>
    const float Steep = 0.6f;

    public CompositeCarCamera trackCamera = null!;
    public CameraWindEffect cameraWindEffect = null!;

    /// <summary>How far ahead of the car the blur has its centre, in frames.</summary>
    public float predictionSpeed;

    /// <summary>The place on the car that the centre follows.</summary>
    public Vector3 offset;
    public CameraSpeedEffectProfile normalProfile = null!;

    /// <summary>In place of the normal one.</summary>
    public CameraSpeedEffectProfile loopProfile = null!;
    public CameraSpeedEffectProfile boostProfile = null!;
    public CameraSpeedEffectProfile nitroProfile = null!;
    public CameraSpeedEffectProfile[] otherProfiles = [];

    /// <summary>
    /// By Id. The loop profile is not entered by Construct, as only Rest chooses it.
    /// </summary>
    readonly Dictionary<string, CameraSpeedEffectProfile> profilesDictionary = [];
    GameCamera gameCamera = null!;
    RadialBlur radialBlur = null!;
    ChromaticAberration chromaticAberration = null!;
    CarController? car;
    CameraSpeedEffectProfile currentProfile = null!;
    BlendableCameraSpeedEffectProfile blendableProfile = null!;
    /// <summary>
    /// What is shown now: the result of the latest step, the start of the next blend and the source
    /// for AimBlur and Shake.
    /// </summary>
    CameraSpeedEffectProfileData blendedProfileData;

    /// <summary>Where a blend there and back returns to.</summary>
    CameraSpeedEffectProfile? returnProfile;
    /// <summary>
    /// While false it also keeps OnUpdate from choosing the loop profile, however the car lies.
    /// </summary>
    bool mayBlur = true;
    /// <summary>
    /// From 0 to 1; at 1 or above no blend is running.
    /// </summary>
    float transitionProgress = 1;
    float blendSpeed;
    /// <summary>
    /// The frame of the latest step, by which OnUpdate sees that a request has already advanced the
    /// blend.
    /// </summary>
    long blendFrame;
    float amplitudeDampingSpeed;
    float frequencyDampingSpeed;
    /// <summary>
    /// Last frame's speed fraction before it is capped at 1, so that slowing down is noticed above
    /// the maximum speed too.
    /// </summary>
    float prevNoiseAmplitudeLerpUnclamped;

    /// <summary>A boost or nitro is shown.</summary>
    public bool IsBoostActive { get; private set; }

    [Inject]
    public void Construct(PostprocessingVolumeProvider volumeProvider, GameCamera gameCamera)
    {
        radialBlur = volumeProvider.GlobalVolumeProfile.RadialBlur;
        chromaticAberration = volumeProvider.GlobalVolumeProfile.ChromaticAberration;
        this.gameCamera = gameCamera;
        blendableProfile = new(new(normalProfile), new(boostProfile), 0, new CameraSpeedEffectProfileBlendOp());
        // The first blend starts from this. A default struct would not do: its FovCurve is null,
        // and the blend operation evaluates it.
        blendedProfileData = blendableProfile.Value;
        foreach (var profile in (ReadOnlySpan<CameraSpeedEffectProfile>)[normalProfile, boostProfile, nitroProfile, .. otherProfiles])
            profilesDictionary.Add(profile.Id, profile);
        currentProfile = normalProfile;
    }

    public void SetTarget(CarController targetCar)
    {
        car = targetCar;
        cameraWindEffect.SetTarget(targetCar.RigidBody);
    }

    /// <summary>Once off it stays off, whatever a wreck slides over and however it tumbles.</summary>
    public void SetBlurActive(bool isActive) => radialBlur.IsActive = mayBlur = isActive;

    public void ActivateProfile(CameraSpeedEffectProfile profile) => ActivateProfile(profile, profile.FadeInSpeed);

    public void ActivateProfile(string profileId) => ActivateProfile(Find(profileId));

    public void ActivateProfile(string profileId, float fadeInSpeed) => ActivateProfile(Find(profileId), fadeInSpeed);

    /// <summary>Blends from what is shown now.</summary>
    public void ActivateProfile(CameraSpeedEffectProfile profile, float fadeInSpeed)
    {
        (currentProfile, returnProfile) = (profile, null);
        (transitionProgress, blendSpeed) = (0, fadeInSpeed);
        // The start is the blended state and not the previous profile, so a request in the middle
        // of a blend causes no jump.
        blendableProfile.UpdateParams(blendedProfileData, new(profile), 0);
        AdvanceBlend();
    }

    /// <param name="tag">Names the profile; empty for the usual boost.</param>
    public void ActivateBoost(bool activateNoise, string tag)
    {
        // The first boost keeps its look: a second one neither changes the profile nor restarts
        // the blend.
        if (IsBoostActive)
            return;
        IsBoostActive = true;
        // Nitro comes first and ignores the tag.
        ActivateProfile(activateNoise ? nitroProfile : tag.Length == 0 ? boostProfile : Find(tag));
    }

    /// <summary>
    /// With force it jumps to the normal profile even if no boost is shown, which also ends a blend
    /// there and back. Without force it fades at the normal profile's own speed, and only if a
    /// boost is shown.
    /// </summary>
    public void DeactivateBoost(bool force)
    {
        if (force)
            ActivateProfile(normalProfile, AtOnce);
        else if (IsBoostActive)
            ActivateProfile(normalProfile);
        IsBoostActive = false;
    }

    public void HardDeactivateBoost() => DeactivateBoost(force: true);

    /// <summary>
    /// Uses the profile being blended to, not the blended values, so a boost has to be activated
    /// first.
    /// </summary>
    public void PlayFovImpulse() => trackCamera.PlayFovImpulse(currentProfile.FovImpulse);

    /// <summary>Blends to a profile and back, unless something else comes up.</summary>
    public void PingPongProfile(string profileId)
    {
        // One that is still on its way there must not become the place to return to.
        var before = returnProfile ?? currentProfile;
        // Activating clears returnProfile, so it is read before this call and set after it. Any
        // later activation clears it again, which cancels the way back.
        ActivateProfile(profileId);
        returnProfile = before;
    }

    protected override void OnStart()
    {
        ActivateProfile(normalProfile, AtOnce);
        IsBoostActive = false;
    }

    protected override void OnUpdate()
    {
        // A request has made this frame's step itself.
        if (blendFrame == Time.FrameCount)
            return;
        if (transitionProgress < 1)
            AdvanceBlend();
        else if (returnProfile != null)
            ActivateProfile(returnProfile, blendSpeed);
        else if (car != null && (currentProfile == normalProfile || currentProfile == loopProfile))
            Rest(mayBlur && car.Transform.Up.Y < Steep ? loopProfile : normalProfile);
    }

    protected override void OnLateUpdate()
    {
        if (car == null)
            return;
        AimBlur(car);
        Shake(car);
    }

    void Rest(CameraSpeedEffectProfile profile)
    {
        if (currentProfile != profile)
            ActivateProfile(profile);
    }

    void AimBlur(CarController car)
    {
        // The share of the way from BlurMinSpeed to the car's maximum: from 20 to 60, a speed of
        // 40 gives 0.5, and an intensity of 1.5 then becomes 0.75. Equal speeds would divide by
        // zero and give 0.
        var speed = blendedProfileData.BlurMinSpeed == car.MaxSpeed ? 0
            : Numbers.Clamp01((car.Speed - blendedProfileData.BlurMinSpeed) / (car.MaxSpeed - blendedProfileData.BlurMinSpeed));
        radialBlur.Intensity = Math.Clamp(speed * blendedProfileData.BlurIntensity, 0, MaxBlurIntensity);
        // Velocity times frame time is one frame's travel: at 50 m/s, 0.02 s and a predictionSpeed
        // of 5 the centre lies 5 m ahead.
        var ahead = car.Transform.TransformPoint(offset) + car.RigidBody.Velocity * (Time.DeltaTime * predictionSpeed);
        radialBlur.SetCenter(OnScreen(ahead));
        // On the other side of the car's origin from the centre, at half the distance.
        radialBlur.SetSpot(OnScreen(car.Transform.TransformPoint(offset * -0.5f)));
    }

    void Shake(CarController car)
    {
        var profile = blendedProfileData;
        var range = car.MaxSpeed - profile.NoiseMinSpeed;
        // May exceed 1: from 20 to 60, a speed of 68 gives 1.2. It is capped only after the
        // comparison with the last frame.
        var fraction = range > 0 ? Math.Max(0, (car.Speed - profile.NoiseMinSpeed) / range) : 0;
        // UseNoise only selects the slower or faster damping here; the strength of the noise comes
        // from the gains.
        var isOverSpeed = IsBoostActive && profile.UseNoise && car.Speed > car.MaxSpeed;
        var smoothTime = isOverSpeed || fraction < prevNoiseAmplitudeLerpUnclamped ? profile.NoiseFadeOutDamping : profile.NoiseFadeInDamping;
        prevNoiseAmplitudeLerpUnclamped = fraction;
        fraction = Math.Min(fraction, 1);
        // In the air the amplitude drops to 0 at once and is damped up again from there after
        // landing. The frequency keeps following the speed meanwhile.
        trackCamera.NoiseAmplitudeGain = car.IsGrounded
            ? Smooth.Damp(trackCamera.NoiseAmplitudeGain, profile.NoiseAmplitudeGain * fraction, ref amplitudeDampingSpeed, smoothTime, Time.DeltaTime)
            : 0;
        trackCamera.NoiseFrequencyGain = Smooth.Damp(trackCamera.NoiseFrequencyGain, profile.NoiseFrequencyGain * fraction,
            ref frequencyDampingSpeed, smoothTime, Time.DeltaTime);
    }

    Vector2 OnScreen(Vector3 point)
    {
        var screen = gameCamera.Camera.WorldToScreenPoint(point);
        return new Vector2(screen.X, screen.Y);
    }

    /// <summary>
    /// An unknown id is logged and answered with the boost profile, so callers always get a
    /// profile.
    /// </summary>
    CameraSpeedEffectProfile Find(string id)
    {
        if (profilesDictionary.TryGetValue(id, out var profile))
            return profile;
        Log.Error($"[CameraSpeedEffect] There is no profile '{id}'; the boost's is shown.", this);
        return boostProfile;
    }

    void AdvanceBlend()
    {
        blendFrame = Time.FrameCount;
        // Also in a frame that takes no time, as in a pause.
        transitionProgress = blendSpeed >= AtOnce ? 1 : transitionProgress + Time.DeltaTime * blendSpeed;
        blendableProfile.T = transitionProgress;
        blendedProfileData = blendableProfile.Value;
        ApplyProfileData(blendedProfileData);
    }

    void ApplyProfileData(in CameraSpeedEffectProfileData data)
    {
        trackCamera.BoostAdditiveFOV = data.FovAdditive;
        trackCamera.AdditiveOffset = data.OffsetAdditive;
        radialBlur.IsActive = mayBlur && data.UseRadialBlur;
        radialBlur.Depth = data.BlurDepth;
        chromaticAberration.IsActive = data.UseChromaticAberration;
        chromaticAberration.Intensity = data.ChromaticAberrationIntensity;
        // The wind is told only of a change; otherwise Deactivate would stop the particles again
        // at each step of a blend.
        if (data.UseWindEffect == cameraWindEffect.IsActive)
            return;
        if (data.UseWindEffect)
            cameraWindEffect.Activate();
        else
            cameraWindEffect.Deactivate();
    }
}
