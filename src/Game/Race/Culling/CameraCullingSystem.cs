/*
 * Works out one far clip distance and a table of distances by layer, and writes both to the game's
 * camera. The far clip goes to the registered virtual cameras too. Setting the config or the
 * distance provider recomputes at once, and so does either switch while the component is enabled.
 * OnCreate has to read the camera's own distance before the first refresh overwrites it, because
 * that value serves whenever no provider is set.
 */
using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Rendering;
using Vell;

namespace Dova.Culling;

public interface IFarClipDistanceProvider
{
    float FarClipDistance { get; }
}

/// <summary>How far the game's camera sees: all in all, and the things of each layer.</summary>
public sealed class CameraCullingSystem : Component
{
    public CameraComponent camera = null!;
    public CameraCullingConfig? config;
    public float maxFarClipDistance = 5000;

    readonly List<VirtualCamera> virtualCameras = [];
    /// <summary>
    /// Indexed by layer number, 0 to 31; a config entry with a number outside that throws.
    /// </summary>
    readonly float[] layerCullDistances = new float[32];
    float defaultClippingPlaneDistance, farClippingPlane;
    IFarClipDistanceProvider? farClipDistanceProvider;

    public ObservableVariable<bool> EnableCullingLayers { get; } = new(true);

    public ObservableVariable<bool> EnableFarClippingPlane { get; } = new(true);

    public CameraCullingConfig? Config
    {
        set => ApplyConfig(config = value);
    }

    public IFarClipDistanceProvider? FarClipDistanceProvider
    {
        get => farClipDistanceProvider;
        set => UpdateFarClippingPlane(farClipDistanceProvider = value, config);
    }

    public void Refresh() => ApplyConfig(config);

    /// <summary>Holds until the next change.</summary>
    public void ApplyConfig(CameraCullingConfig? configToApply)
    {
        UpdateFarClippingPlane(farClipDistanceProvider, configToApply);
        UpdateCullingLayers(configToApply);
    }

    /// <summary>
    /// A newcomer gets the distance last computed, since it would otherwise keep its own until the
    /// next change. Registering twice has no further effect.
    /// </summary>
    public void RegisterVirtualCamera(VirtualCamera virtualCamera)
    {
        if (virtualCameras.Contains(virtualCamera))
            return;
        virtualCamera.Lens.FarClip = farClippingPlane;
        virtualCameras.Add(virtualCamera);
    }

    public void UnregisterVirtualCamera(VirtualCamera virtualCamera) => virtualCameras.Remove(virtualCamera);

    protected override void OnCreate() => defaultClippingPlaneDistance = camera.FarClip;

    protected override void OnEnable()
    {
        EnableCullingLayers.Changed += OnSwitched;
        EnableFarClippingPlane.Changed += OnSwitched;
        Refresh();
    }

    protected override void OnDisable()
    {
        EnableCullingLayers.Changed -= OnSwitched;
        EnableFarClippingPlane.Changed -= OnSwitched;
        // Nulls bring back the default distance with a bias of 1, but the fields keep provider and
        // config, so enabling again restores them through Refresh.
        UpdateFarClippingPlane(null, null);
        UpdateCullingLayers(null);
    }

    void OnSwitched(bool isOn) => Refresh();

    void UpdateFarClippingPlane(IFarClipDistanceProvider? provider, CameraCullingConfig? cullingConfig)
    {
        var wanted = (provider?.FarClipDistance ?? defaultClippingPlaneDistance) * (cullingConfig?.FarClipBias ?? 1);
        // With a provider's 800 and a bias of 1.5 the camera sees 1200; 4000 would give 6000 and
        // is cut to a maximum of 5000. Switched off, the plane lies at the maximum, not at the
        // default.
        farClippingPlane = EnableFarClippingPlane.Value ? Math.Min(maxFarClipDistance, wanted) : maxFarClipDistance;
        if (camera.IsAlive())
            camera.FarClip = farClippingPlane;
        foreach (var virtualCamera in virtualCameras)
            virtualCamera.Lens.FarClip = farClippingPlane;
    }

    void UpdateCullingLayers(CameraCullingConfig? configToApply)
    {
        // Layer distances need both the config's own flag and the switch; otherwise zeros are
        // written for all layers.
        if (configToApply is { Layers: { } layers, UseCullingLayers: true } && EnableCullingLayers.Value)
        {
            camera.HasSphericalLayerCulling = configToApply.UseSphericalCulling;
            foreach (var entry in layers)
                layerCullDistances[entry.Layer] = entry.Distance;
        }
        else
        {
            Array.Clear(layerCullDistances);
        }
        layerCullDistances.CopyTo(camera.LayerCullDistances, 0);
    }
}
