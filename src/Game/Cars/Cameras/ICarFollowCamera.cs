using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.Camera;

/// <summary>Films one car from one of its places.</summary>
public interface ICarFollowCamera
{
    int Priority { get; set; }

    /// <summary>Moves the camera; speed does it.</summary>
    Vector3 AdditiveOffset { set; }

    /// <summary>Widens the view by so many degrees; speed does it.</summary>
    float AdditiveFOV { set; }

    float NoiseFrequencyGain { get; set; }

    float NoiseAmplitudeGain { get; set; }

    void SetTarget(CarScope target);

    /// <summary>Jumps to where the car is now.</summary>
    void CompleteDamping();

    void OnBecameActive();

    void OnBecameInactive();

    /// <param name="impulse">Degrees over seconds.</param>
    void PlayFovImpulse(AnimationCurve impulse);
}
