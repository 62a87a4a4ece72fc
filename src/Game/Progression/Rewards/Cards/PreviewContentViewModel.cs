/*
 * Adds a preview of a vehicle skin to a reward's name and icon. The subclasses say which skin to
 * show, and the base loads its preview only when the view model is enabled, not when it is made.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.GameContent;
using Dova.Localization;
using Dova.Vehicles;
using Vell;

namespace Dova.UI.Rewards;

/// <summary>A reward that can be put on a turntable.</summary>
public abstract class PreviewContentViewModel(LocalizedString name, Sprite? icon) : RewardContentViewModel(name, icon)
{
    public ObservableVariable<SceneObject> PreviewTemplate { get; } = new();

    public ObservableVariable<IViewModel> PreviewViewModel { get; } = new(new VehiclePreviewViewModel { PlayAnimations = { Value = true } });

    protected abstract VehicleSkinConfig? Skin { get; }

    protected override void OnEnable()
    {
        // Without a skin, or when Load gives null, PreviewTemplate stays as it was.
        if (Skin?.Preview.Load() is { } preview)
            PreviewTemplate.Value = preview.Owner;
    }
}

public sealed class VehicleContentViewModel(VehicleContent content)
    : PreviewContentViewModel(content.VehicleData.Config.FullName, content.VehicleData.Config.Icon)
{
    /// <summary>
    /// Null when the vehicle has no current skin, which OnEnable allows for.
    /// </summary>
    protected override VehicleSkinConfig? Skin => content.VehicleData.Skin.Value?.Config;
}

public sealed class VehicleSkinContentViewModel(VehicleSkinContent content)
    : PreviewContentViewModel(content.Skin.Vehicle.FullName, content.Skin.Icon)
{
    protected override VehicleSkinConfig Skin => content.Skin;
}
