using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Rendering;
using Dova.Vehicles;

namespace Dova.Garage;

/// <summary>Answers a request with a picture of what stands before the icon camera.</summary>
public sealed class CarIconRender : Component
{
    public CarIconRenderer carIconRenderer = null!;

    /// <summary>A new picture each time; none without a window.</summary>
    public void HandleCarSpriteRequested(ICarSpriteRequester sender, CarSpriteRequestData requestData)
    {
        carIconRenderer.Render();
        var picture = carIconRenderer.RenderTexture!;
        using var pixels = new PixelTexture(picture.Width, picture.Height);
        if (picture.Read(pixels))
            sender.HandleRequest(new Sprite(pixels.ToImage()));
    }
}

public sealed record CarSpriteRequestData(VehicleSkinData VehicleSkinData);

public interface ICarSpriteProvider
{
    Sprite GetCarSprite(VehicleSkinData vehicleSkinData);
}

public interface ICarSpriteRequester
{
    event Action<ICarSpriteRequester, CarSpriteRequestData>? CarSpriteRequested;

    /// <summary>Takes the picture that was asked for.</summary>
    void HandleRequest(Sprite sprite);
}

public abstract class CarSpriteRenderRequester : ICarSpriteRequester
{
    public event Action<ICarSpriteRequester, CarSpriteRequestData>? CarSpriteRequested;

    public void FireRequest(CarSpriteRequestData requestData) => CarSpriteRequested?.Invoke(this, requestData);

    public abstract void HandleRequest(Sprite sprite);
}
