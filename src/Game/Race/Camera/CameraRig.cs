/*
 * Ties one car's events to the level's cameras and screen effects. SetTarget passes a car to the
 * cameras, drops the handlers of the car before and listens to the new one's nitro, speed pads,
 * health, respawns and vehicle rigs. From then on the handlers do the work: boosts go to
 * CameraSpeedEffect, a wreck switches the mode to the death camera, and a respawn is noted and
 * carried out in OnLateUpdate. While the finish camera is shown, neither wreck nor respawn changes
 * the mode. Initialize has to run before SetTarget, which hands the configurator made there to the
 * active vehicle rig.
 */
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Injection;

namespace Dova.Camera;

/// <summary>All cameras of a level. They film the player's car and feel with it: boosts, wrecks and what it rides.</summary>
public sealed class CameraRig : Component, IInitializable, IDisposable
{
    /// <summary>The effect shown while one vehicle turns into another.</summary>
    const string TransitionEffectKey = "trans";

    /// <summary>Metres left of the road's middle up to where the finish camera still turns to its usual side, the left.</summary>
    const float FarLeft = 1;

    public CompositeCarCamera carCamera = null!;
    public CarCharacterCamera characterCamera = null!;
    public Effects.CameraSpeedEffect cameraSpeedEffect = null!;
    public VirtualCameraIndependentImpulseSource deathShake = null!;
    public FollowOffset finishOffset = null!;
    public Composer finishAim = null!;

    [Inject] readonly GameCamera gameCamera = null!;
    [Inject] readonly CameraModeDispatcher cameraModeDispatcher = null!;

    VehicleRigCameraConfigurator vehicleRigCameraConfigurator = null!;
    /// <summary>
    /// These are null until the first SetTarget and then hold the current car's systems, so that
    /// Unsubscribe can still reach them when the next car arrives.
    /// </summary>
    CarNitroSystem? nitro;
    CarSpeedModifySystem? carBooster;
    CarHealth? carHealth;
    CarTrackController? carTrackController;
    VehicleRigController? vehicleRigController;
    CarRespawnTrigger? respawnTrigger;
    /// <summary>
    /// The rig whose CharacterBound is listened to at present; it is kept because RigChanged brings
    /// only the new one.
    /// </summary>
    VehicleRig? previousVehicleRig;
    /// <summary>
    /// Set by the respawn event and cleared by the next OnLateUpdate, so several respawns within a
    /// frame are handled once.
    /// </summary>
    bool hasRespawned;

    /// <summary>The finish is filmed to its end, whatever happens to the car meanwhile.</summary>
    bool IsFinishShown => cameraModeDispatcher.Mode == VirtualCameraMode.FinishCamera;

    public void Initialize() => vehicleRigCameraConfigurator = new(carCamera, gameCamera);

    public void SetTarget(CarScope targetCarScope)
    {
        carCamera.SetTarget(targetCarScope);
        characterCamera.SetTarget(targetCarScope);
        // Has to come before the fields below are overwritten, or the old car's handlers could no
        // longer be removed and both cars would drive the cameras.
        Unsubscribe();
        nitro = targetCarScope.Resolve<CarNitroSystem>();
        carBooster = targetCarScope.Resolve<CarSpeedModifySystem>();
        respawnTrigger = targetCarScope.Resolve<CarRespawnTrigger>();
        vehicleRigController = targetCarScope.Resolve<VehicleRigController>();
        carHealth = targetCarScope.Resolve<CarHealth>();
        carTrackController = targetCarScope.Resolve<CarTrackController>();

        nitro.IsBoosting.Changed += HandleNitroBoostingStateChange;
        nitro.Enabled.Changed += HandleNitroActivityState;
        carBooster.IsBoosting.Changed += HandleSpeedBoostingStateChange;
        // Slowing shares the boost's handler, so its start shows a profile too, the one
        // LastSpeedModifierTag names.
        carBooster.IsSlowing.Changed += HandleSpeedBoostingStateChange;
        carBooster.Enabled.Changed += HandleSpeedBoostingActivityState;
        cameraSpeedEffect.SetTarget(targetCarScope.Resolve<CarController>());
        carHealth.Exploded += HandleCarExplosion;
        respawnTrigger.Respawned += HandleCarRespawn;
        vehicleRigController.RigChanged += UpdateVehicleCameraRigMode;
        vehicleRigController.TransitionStarted += HandleVehicleTransitionStart;
        // RigChanged tells only of later changes, so the rig that is already active is taken over
        // by hand. Null is allowed and leaves the cameras as they are.
        UpdateVehicleCameraRigMode(vehicleRigController.ActiveVehicleRig);
    }

    public void ForceDisableSpeedEffects()
    {
        // The first call jumps to the normal profile even when no boost is shown. The second
        // forbids the blur until SetBlurActive(true), which here only a handled respawn calls.
        cameraSpeedEffect.HardDeactivateBoost();
        cameraSpeedEffect.SetBlurActive(false);
    }

    /// <summary>Lets the finish camera turn to the rider over the road: beside it stands the crowd.</summary>
    public void ChooseFinishSide()
    {
        if (carTrackController is not { } car)
            return;
        var aim = finishAim.TrackedObjectOffset.X;
        // Keeps the distance between camera offset and aim and chooses only its sign, so repeated
        // calls do not drift. With an aim of 0.5 and an offset of -2 the distance is 2.5: a car at
        // X 3 gives 0.5 - 2.5 = -2, one at X -4 gives 0.5 + 2.5 = 3. At exactly -1 the sum is 0,
        // which counts as positive.
        finishOffset.Offset.X = aim - MathF.CopySign(aim - finishOffset.Offset.X, car.TrackPosition.X + FarLeft);
    }

    public void Dispose() => Unsubscribe();

    /// <summary>
    /// The null checks let this run before any target was set, as when the rig is disposed early.
    /// </summary>
    void Unsubscribe()
    {
        if (nitro != null)
        {
            nitro.IsBoosting.Changed -= HandleNitroBoostingStateChange;
            nitro.Enabled.Changed -= HandleNitroActivityState;
        }
        if (carBooster != null)
        {
            carBooster.IsBoosting.Changed -= HandleSpeedBoostingStateChange;
            carBooster.IsSlowing.Changed -= HandleSpeedBoostingStateChange;
            carBooster.Enabled.Changed -= HandleSpeedBoostingActivityState;
        }
        carHealth?.Exploded -= HandleCarExplosion;
        respawnTrigger?.Respawned -= HandleCarRespawn;
        vehicleRigController?.RigChanged -= UpdateVehicleCameraRigMode;
        vehicleRigController?.TransitionStarted -= HandleVehicleTransitionStart;
        previousVehicleRig?.CharacterBound -= HandleVehicleRigCharacterBind;
    }

    void HandleCarExplosion(DamageData damage)
    {
        // Stands before the finish check, so a wreck ends the speed effects during the finish too,
        // though the mode, side and shake are left alone.
        ForceDisableSpeedEffects();
        if (IsFinishShown)
            return;
        characterCamera.ChooseSide();
        cameraModeDispatcher.Mode = VirtualCameraMode.DeathCamera;
        deathShake.Play();
    }

    void HandleCarRespawn(CarIdentityData identity) => hasRespawned = true;

    /// <summary>Not at the respawn itself: whoever else hears of it may still move the car.</summary>
    protected override void OnLateUpdate()
    {
        if (!hasRespawned)
            return;
        // Cleared before the finish check, so a respawn during the finish is dropped and not
        // carried out later.
        hasRespawned = false;
        if (IsFinishShown)
            return;
        cameraModeDispatcher.Mode = VirtualCameraMode.TrackCamera;
        // The car has jumped to another place; without completing the damping both cameras would
        // glide there from the wreck.
        carCamera.CompleteTrackCameraDamping();
        characterCamera.CompleteTrackCameraDamping();
        // The wreck may have slid over a pad.
        cameraSpeedEffect.HardDeactivateBoost();
        // Lifts the ban the explosion set. Without it no later profile could show blur, nor could
        // the loop profile be chosen.
        cameraSpeedEffect.SetBlurActive(true);
        // Last, so that the brain already works with the mode and the completed damping set above.
        gameCamera.Brain.UpdateNow();
    }

    /// <summary>
    /// The effect is shared with the pads: it fades only when neither source boosts any more. If a
    /// pad boost already shows, ActivateBoost changes nothing, but the view impulse plays again.
    /// The other system is not null here, since SetTarget resolves both before it subscribes.
    /// </summary>
    void HandleNitroBoostingStateChange(bool value)
    {
        if (value)
        {
            cameraSpeedEffect.ActivateBoost(activateNoise: true, "");
            cameraSpeedEffect.PlayFovImpulse();
        }
        else if (!carBooster!.IsBoosting.Value)
        {
            cameraSpeedEffect.DeactivateBoost(force: false);
        }
    }

    void HandleSpeedBoostingStateChange(bool value)
    {
        if (value)
        {
            // Must precede the impulse, which is read from the profile that is current by then.
            cameraSpeedEffect.ActivateBoost(activateNoise: false, carBooster!.LastSpeedModifierTag);
            cameraSpeedEffect.PlayFovImpulse();
        }
        else if (!nitro!.IsBoosting.Value)
        {
            cameraSpeedEffect.DeactivateBoost(force: false);
        }
    }

    /// <summary>
    /// A system that is switched off ends the effect at once and without a fade, unless the other
    /// one is still boosting. Being switched on changes nothing.
    /// </summary>
    void HandleNitroActivityState(bool isNitroEnabled)
    {
        if (!carBooster!.IsBoosting.Value && !isNitroEnabled)
            cameraSpeedEffect.HardDeactivateBoost();
    }

    void HandleSpeedBoostingActivityState(bool isEnabled)
    {
        if (!nitro!.IsBoosting.Value && !isEnabled)
            cameraSpeedEffect.HardDeactivateBoost();
    }

    void HandleVehicleTransitionStart() => cameraSpeedEffect.PingPongProfile(TransitionEffectKey);

    void UpdateVehicleCameraRigMode(VehicleRig? vehicleRig)
    {
        if (vehicleRig == null)
            return;
        // Moves the subscription from the old rig to the new one. If the same rig is reported
        // again, it is removed first and so not subscribed twice.
        previousVehicleRig?.CharacterBound -= HandleVehicleRigCharacterBind;
        vehicleRig.CharacterBound += HandleVehicleRigCharacterBind;
        previousVehicleRig = vehicleRig;
        // Takes the target the rig has now; one bound later comes through CharacterBound.
        characterCamera.SetCharacterRoot(vehicleRig.CharacterTarget);
        vehicleRig.ConfigureCamera(vehicleRigCameraConfigurator);
    }

    void HandleVehicleRigCharacterBind(Transform characterTarget) => characterCamera.SetCharacterRoot(characterTarget);
}
