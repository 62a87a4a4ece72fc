using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Core.Cars;

/// <summary>Holds one rig for each vehicle that a car can ride.</summary>
public sealed class VehicleRigView : Component
{
    public Transform RigsSocket = null!;

    [Inject] readonly Scope carScope = null!;

    readonly Dictionary<VehicleType, VehicleRig> rigs = [];

    public event Action<VehicleType, VehicleRig>? RigBound;

    public IReadOnlyDictionary<VehicleType, VehicleRig> Rigs => rigs;

    public bool IsBound(VehicleType vehicleType) => rigs.ContainsKey(vehicleType);

    /// <summary>Builds the rig of a skin, in place of the one that its vehicle had.</summary>
    public void Bind(VehicleRigViewModel? viewModel)
    {
        if (viewModel?.Vehicle is not { HasValue: true, Value: { Vehicle: { } vehicle } skin } || !IsRidden(vehicle.VehicleType))
            return;
        Remove(vehicle.VehicleType);
        if (skin.Rig?.Load() is not { } template)
            return;
        var scope = carScope.CreateChild("Rig", builder => builder.AddInstance(viewModel));
        var rig = scope.Instantiate(template, RigsSocket.Owner);
        rig.DestroyToken.Register(scope.Dispose);
        rig.Transform.SetLocalPose(template.Transform.LocalPosition, template.Transform.LocalRotation);
        rigs[vehicle.VehicleType] = rig;
        RigBound?.Invoke(vehicle.VehicleType, rig);
    }

    public void Unbind(VehicleRigViewModel? viewModel)
    {
        if (viewModel == null)
            return;
        foreach (var (type, _) in rigs.Where(pair => pair.Value.ViewModel == viewModel).ToArray())
            Remove(type);
    }

    /// <summary>Riders of vehicles that are switched off hear of new clothes only now, and not in the middle of a race.</summary>
    public void DressHidden()
    {
        foreach (var rig in rigs.Values)
            if (!rig.Owner.ActiveSelf)
            {
                rig.Owner.SetActive(true);
                rig.Owner.SetActive(false);
            }
    }

    public void DestroyAll()
    {
        foreach (var rig in rigs.Values)
            rig.Owner.Destroy();
        rigs.Clear();
    }

    /// <summary>Most levels have one vehicle: building and dressing the others would only make them load longer.</summary>
    bool IsRidden(VehicleType type) =>
        !carScope.TryResolve(typeof(LevelVehicles), out var level) || ((LevelVehicles)level!).Types.Contains(type);

    void Remove(VehicleType type)
    {
        if (rigs.Remove(type, out var rig))
            rig.Owner.Destroy();
    }
}

/// <summary>The vehicles that are ridden in a level.</summary>
public sealed record LevelVehicles(IReadOnlySet<VehicleType> Types);
