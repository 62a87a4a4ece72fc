using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Rendering;

namespace Dova.Core.Cars;

/// <summary>Spares what nobody sees of a rival's rig. The player's always shows everything, in full detail.</summary>
public sealed class VehicleRigLOD : Component, IVehicleCuller
{
    public Vector3 boundsCenterLocal;

    /// <summary>Along the world's axes.</summary>
    public Vector3 boundsSize = new(1, 2, 1);

    /// <summary>Switched off while the rig is out of sight; it must not hold this component.</summary>
    public SceneObject cullingRoot = null!;

    List<ICullableVehicleVFX> cullableVFX = [];
    VehiclesCullingSystem? cullingSystem;
    FullBodyIK? biped;
    Animator? animator;
    bool isCullable, isIKCulled, isVFXCulled;

    /// <summary>Nothing of the rig is in sight.</summary>
    public bool IsCulled { get; private set; }

    public Bounds WorldBounds
    {
        get
        {
            var center = Transform.TransformPoint(boundsCenterLocal);
            return new Bounds(center - boundsSize / 2, center + boundsSize / 2);
        }
    }

    /// <summary>Whenever another rider has been seated.</summary>
    public void Initialize(VehiclesCullingSystem? system, VehicleRig vehicleRig, bool isPlayer)
    {
        (cullingSystem, isCullable) = (system, !isPlayer);
        biped = vehicleRig.CharacterSocket.Owner.GetComponentInChildren<FullBodyIK>(includeInactive: true);
        animator = Owner.GetComponent<Animator>();
        isIKCulled = false;
        cullableVFX = Owner.GetComponentsInChildren<ICullableVehicleVFX>(includeInactive: true);
        if (isPlayer)
            foreach (var group in vehicleRig.Owner.GetComponentsInChildren<LevelOfDetail>(includeInactive: true))
                group.ForcedLevel = 0;
        if (IsActiveAndEnabled)
            OnEnable();
    }

    public void UpdateCulling(bool cullCompletely, bool cullIK, bool cullVfx)
    {
        if (cullCompletely != IsCulled)
        {
            // The animator goes on: the end of a trick's clip may begin the next trick.
            animator?.IsPosing = !cullCompletely;
            cullingRoot.SetActive(!cullCompletely);
        }
        IsCulled = cullCompletely;
        if (cullCompletely)
            return;
        // A rider who has been thrown off must not be pulled back onto his seat.
        if (biped != null && (cullIK ? biped.Enabled : isIKCulled) && IsSeated(biped))
            (biped.Enabled, isIKCulled) = (!cullIK, cullIK);
        if (cullVfx == isVFXCulled)
            return;
        isVFXCulled = cullVfx;
        foreach (var effect in cullableVFX)
            effect.Cull(cullVfx);
    }

    protected override void OnEnable()
    {
        if (isCullable)
            cullingSystem?.Register(this);
    }

    protected override void OnDisable() => cullingSystem?.Unregister(this);

    bool IsSeated(FullBodyIK rider) => rider.Owner.Root == Owner.Root;
}
