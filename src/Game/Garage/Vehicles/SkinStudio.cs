/*
 * Takes the pictures of skins for the interface. Build sets up a stand and a camera far below the
 * room; GetCarSprite places a skin's model there, renders it, removes it and keeps the picture for
 * later requests.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Rendering;
using Dova.Vehicles;

namespace Dova.Garage;

public interface ICarSpriteProvider
{
    /// <summary>Null while no picture can be taken.</summary>
    Sprite? GetCarSprite(VehicleSkinData vehicleSkinData);
}

/// <summary>A corner of the garage, out of sight, in which each skin is photographed once.</summary>
public sealed class SkinStudio : Component, ICarSpriteProvider
{
    public CarIconRenderer iconRenderer = null!;
    public SceneObject stand = null!;

    readonly Dictionary<VehicleSkinData, Sprite> pictures = [];

    public static SkinStudio Build(SceneObject parent)
    {
        var studio = new SceneObject("Skin studio", parent);
        studio.Transform.SetLocalPose(new Vector3(0, -100, 0), Rotations.Euler(0, 140, 0));
        var stand = new SceneObject("Stand", studio);
        stand.Transform.LocalEulerAngles = new Vector3(0, 112, 0);
        var camera = new SceneObject("Icon camera", studio);
        camera.Transform.SetLocalPose(new Vector3(0, 1.55f, -6), Rotations.Euler(9, 0, 0));
        // The camera itself stays disabled; pictures come from the explicit Render call. Its far
        // clip of 12 falls well short of the room 100 units above.
        camera.AddComponent<CameraComponent>(lens =>
            (lens.FieldOfView, lens.FarClip, lens.Clear, lens.UsesEffects, lens.Enabled) = (16.5f, 12, CameraClear.Color, false, false));
        return studio.AddComponent<SkinStudio>(own => (own.iconRenderer, own.stand) = (camera.AddComponent<CarIconRenderer>(), stand));
    }

    public Sprite? GetCarSprite(VehicleSkinData vehicleSkinData)
    {
        if (pictures.TryGetValue(vehicleSkinData, out var known))
            return known;
        // This null isn't stored, so a later call tries again.
        if (!IsActiveAndEnabled || WorldRenderer.Current == null || vehicleSkinData.Config.Preview.Load() is not { } template)
            return null;
        var model = Templates.Instantiate(template.Owner, stand);
        var picture = iconRenderer.Render();
        // Hidden first, so the model can't get into the next picture even if destruction takes
        // effect later.
        model.SetActive(false);
        model.Destroy();
        // A failed render isn't stored either, which leaves the skin open to another attempt.
        return picture == null ? null : pictures[vehicleSkinData] = picture;
    }
}
