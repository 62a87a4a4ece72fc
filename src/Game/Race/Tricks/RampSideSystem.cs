using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Physics;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>
/// The sides of trick ramps shed whoever comes at them: he rides on beside the ramp, as fast as before. A wall would have an end that
/// stops him, and a deck without one would throw him up.
/// </summary>
public sealed class RampSideSystem(Racetrack racetrack) : IRaceInitSubSystem, IFixedTickable
{
    /// <summary>Metres: wheels roll up a lower side. The higher it is, up to the second, the more room a bike and its rider take beside it.</summary>
    const float LowestSide = 0.1f, MostRoom = 0.5f;

    /// <summary>From the middle of a bike to its wheels.</summary>
    const float HalfLength = 0.7f;

    /// <summary>Metres a second at which who rides up half beside the ramp is moved over.</summary>
    const float GivingWaySpeed = 6;

    readonly MeshCollider[] decks = [.. racetrack.Owner.GetComponentsInChildren<RampDeck>().Select(ramp => ramp.GetComponent<MeshCollider>()!)];
    CarRaceData[] cars = [];

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas) => cars = carRaceDatas;

    public void FixedTick()
    {
        foreach (var deck in decks)
            foreach (var car in cars)
                if (Shed(car, deck.Transform))
                    car.CarCollisionsProcessor.PassedRamp = deck;
                else if (car.CarCollisionsProcessor.PassedRamp == deck)
                    car.CarCollisionsProcessor.PassedRamp = null;
    }

    /// <summary>Gives whether he is beside the ramp.</summary>
    static bool Shed(CarRaceData car, Transform ramp)
    {
        var body = car.CarController.RigidBody;
        var place = ramp.InverseTransformPoint(body.Position);
        var (side, aside) = (MathF.Sign(place.X), MathF.Abs(place.X));
        if (place.Z is < -TrackObjectRules.RampLength - HalfLength or > HalfLength || aside is < TrackObjectRules.RampWidth / 2 or > TrackObjectRules.RampWidth)
            return false;
        var height = TrickRampTemplate.HeightAt(place.Z + HalfLength);
        if (place.Y - car.CarController.RestHeight > height - LowestSide)
            return false;

        var line = TrackObjectRules.RampWidth / 2 + Math.Min(height, MostRoom);
        var outward = ramp.Right * side;
        var speed = Vector3.Dot(body.Velocity, outward);
        var least = Math.Min((line - aside) / Time.FixedDeltaTime, GivingWaySpeed);
        if (speed < least)
            body.Velocity += outward * (least - speed);
        car.Car.KeepBeside(car.Car.TrackPosition.X + side * (line - aside), side, float.PositiveInfinity);
        return true;
    }
}
