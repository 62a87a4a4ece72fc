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

        /// <summary>
        /// Gives by how much the sum that the car feels has changed. It goes as it came, also when only one of several ends: at once, it
        /// would feel like a wall.
        /// </summary>
        public float Advance(float frame, float most, float fastest)
        {
            var step = Math.Min(rate, fastest) * frame;
            var change = Math.Clamp(Math.Min(Added, most) - current, -step, step);
            current += change;
            return change;
        }
    }
}
