using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Inputs;
using Dova.Riding;

namespace Dova.Play.Riding;

/// <summary>Somebody who sees everything a quarter of a second late rides through gates to the left and right.</summary>
static class GateRun
{
    public const int Gates = 20;
    const float Spacing = 45, Aside = 3, HalfWidth = 1.5f, First = 150;
    const int DelayFrames = 15;

    /// <summary>From so far off he steers as hard as he can.</summary>
    const float FullSteerDistance = 1.6f;

    /// <summary>He thinks the bike goes a little less far to the side than it does, and that it comes to rest in a fifth of a second.</summary>
    const float Misjudgement = 0.85f;
    const int GlideFrames = 12;

    /// <summary>Gives how many gates were passed, and the metres a second that he got on with.</summary>
    public static (int Passed, float Pace) Ride(SteeringDevice device)
    {
        var ride = TestBike.Build([new() { Length = First + Gates * Spacing + 300, Width = 21 }]);
        SteeringPad.Create(ride.Resolve<InputsControllerConfig>());
        ride.Resolve<CarInputsProvider>().IsActive = true;
        var bike = ride.Add(ride.Resolve<InputController>(), 0, 30, 30).Resolve<CarTrackController>();
        var feel = ride.Resolve<CarTrackPhysicsConfig>().ControlGain * Misjudgement;
        var (seen, steered) = (new Queue<Vector3>(), new Queue<float>());
        var hands = new Hands(device);
        hands.Accelerate();
        var (start, frames, passed) = (bike.TrackPosition.Z, 0, 0);
        for (var gate = 0; gate < Gates; gate++)
        {
            for (; NextGate(bike.TrackPosition) == gate; frames++)
                hands.Steer(Look());
            if (MathF.Abs(bike.TrackPosition.X - Across(gate)) < HalfWidth)
                passed++;
        }
        return (passed, (bike.TrackPosition.Z - start) / (frames * Hands.Frame));

        // What he sees is old, but he knows what his hands have done since.
        float Look()
        {
            seen.Enqueue(bike.TrackPosition);
            steered.Enqueue(hands.Steering);
            if (steered.Count > DelayFrames + GlideFrames)
                steered.Dequeue();
            if (seen.Count <= DelayFrames)
                return 0;
            var place = seen.Dequeue();
            var expected = place.X + steered.Sum() * Hands.Frame * feel;
            return Math.Clamp((Across(NextGate(place)) - expected) / FullSteerDistance, -1, 1);
        }
    }

    static int NextGate(Vector3 place) => Math.Max(0, (int)MathF.Floor((place.Z - First) / Spacing) + 1);

    static float Across(int gate) => gate % 2 == 0 ? Aside : -Aside;
}
