using Brimlo;
using Dova.Core.Cars;

namespace Dova.Remote;

/// <summary>The section "Inputs" of the remote configuration. A flag that it leaves out is off.</summary>
public sealed class RemoteInputsConfigData
{
    public bool UseAutoAcceleration, UseAutoTricks;
}

public sealed class RemoteInputsConfigLoader(InputsControllerConfig inputs, PlayerTricksConfig tricks)
    : RemoteConfigLoader<RemoteInputsConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.Inputs;

    protected override RemoteInputsConfigData GetDefaultConfig() =>
        new() { UseAutoAcceleration = inputs.UseAutoAcceleration, UseAutoTricks = tricks.UseAutoTricks };

    protected override void LoadRemoteData(RemoteInputsConfigData remote) =>
        (inputs.UseAutoAcceleration, tricks.UseAutoTricks) = (remote.UseAutoAcceleration, remote.UseAutoTricks);
}
