/*
 * Applies the remote camera settings: LoadRemoteData copies the culling switch into the culling
 * system and, when the path leads to an object with a CameraRig, makes that rig the provider's
 * template.
 */
using Brimlo;
using Dova.Culling;
using Dova.Engine;
using Dova.Remote;

namespace Dova.Camera;

/// <summary>The section "Camera" of the remote configuration.</summary>
public sealed class RemoteCameraConfigData
{
    public bool EnableCullingLayers;

    /// <summary>The template of another camera rig. One that doesn't exist changes nothing.</summary>
    public string? RigResourcePath;
}

public sealed class RemoteCameraConfigLoader(CameraCullingSystem culling, ICameraRigTemplateProvider rigs)
    : RemoteConfigLoader<RemoteCameraConfigData>
{
    public override string? DataSource => Zalbo.gameConfig.Camera;

    /// <summary>
    /// Reads the switch as it is now, so applying these defaults leaves culling unchanged.
    /// </summary>
    protected override RemoteCameraConfigData GetDefaultConfig() =>
        new() { EnableCullingLayers = culling.EnableCullingLayers.Value, RigResourcePath = "" };

    protected override void LoadRemoteData(RemoteCameraConfigData remoteData)
    {
        culling.EnableCullingLayers.Value = remoteData.EnableCullingLayers;
        // An object found without a CameraRig on it is passed over as well, and the present
        // template stays.
        if (Templates.Find(remoteData.RigResourcePath ?? "")?.GetComponent<CameraRig>() is { } rig)
            rigs.Template = rig;
    }
}
