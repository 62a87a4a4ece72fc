using Dova.CarPhysics;
using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Core.Cars;

/// <summary>Sums up what changes a car's top speed, within limits, and lets the car feel it at the summed rate.</summary>
public sealed class SpeedModifySystem(CarSpeedBoostConfig config) : ITickable
{
    [Inject] readonly CarController car = null!;

    readonly Sum boost = new();
    readonly Sum slowdown = new();

    public CarSpeedBoostConfig Config => config;

    public float TotalAddedBoost => boost.Added;

    public void AddBoost(float amount, float acceleration) => boost.Add(amount, acceleration);

    public void RemoveBoost(float amount, float acceleration) => boost.Remove(amount, acceleration);

    public void AddSlowdown(float amount, float deacceleration) => slowdown.Add(amount, deacceleration);

    public void RemoveSlowdown(float amount, float deacceleration) => slowdown.Remove(amount, deacceleration);

    public void Tick()
    {
        car.MaxSpeedBoost += boost.Advance(Time.DeltaTime, config.MaxTotalBoost, config.MaxAccelerationLimit);
        car.MaxSpeedBoost -= slowdown.Advance(Time.DeltaTime, config.MaxTotalSlowdown, config.MaxDeaccelerationLimit);
    }

    sealed class Sum
    {
        /// <summary>Sums of the same numbers in another order differ by less than this.</summary>
        const float Nothing = 1e-4f;

        int count;
        float rate;
        float current;

        public float Added { get; private set; }

        public void Add(float amount, float acceleration)
        {
            rate = count == 0 ? acceleration : rate + acceleration;
            count++;
            Added += amount;
        }

        /// <summary>The rate of the last one stays: the change goes as it came.</summary>
        public void Remove(float amount, float acceleration)
        {
            count--;
            Added = count == 0 ? 0 : Added - amount;
            if (count > 0)
                rate -= acceleration;
        }

        /// <summary>Gives by how much the sum that the car feels has changed.</summary>
        public float Advance(float frame, float most, float fastest)
        {
            var step = Math.Min(rate, fastest) * frame;
            var isOn = MathF.Abs(Added) > Nothing;
            var change = isOn ? Math.Min(step, Math.Min(Added, most) - current)
                : current > 0 ? -Math.Min(current, step)
                : 0;
            current += change;
            return change;
        }
    }
}
