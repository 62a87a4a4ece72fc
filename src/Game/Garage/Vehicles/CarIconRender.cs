/*
 * Passes requests for vehicle pictures to a renderer, and the pictures back to whoever asked. A
 * requester raises CarSpriteRequested with itself as the sender. HandleCarSpriteRequested renders
 * and returns the sprite through the sender's HandleRequest, all within the same call.
 */
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Vehicles;

namespace Dova.Garage;

/// <summary>Answers a request with a picture of what stands before the icon camera.</summary>
public sealed class CarIconRender : Component
{
    public CarIconRenderer? carIconRenderer;

    public void HandleCarSpriteRequested(ICarSpriteRequester sender, CarSpriteRequestData requestData)
    {
        // The picture shows what the camera sees, whatever requestData names, so the right vehicle
        // must stand there before the request. Without a renderer or a picture the sender gets no
        // answer.
        if (carIconRenderer?.Render() is { } sprite)
            sender.HandleRequest(sprite);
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
