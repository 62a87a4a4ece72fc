namespace Dova.Camera;

/// <summary>Says which cameras the next level gets.</summary>
public interface ICameraRigTemplateProvider
{
    CameraRig Template { get; set; }
}

public sealed class DefaultCameraRigTemplateProvider(CameraRig template) : ICameraRigTemplateProvider
{
    readonly CameraRig defaultCameraRigTemplate = template;
    CameraRig template = template;

    /// <summary>Nothing stands for the default.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public CameraRig Template
    {
        get => template;
        set => template = value ?? defaultCameraRigTemplate;
    }
}
