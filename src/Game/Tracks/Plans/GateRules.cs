using Dova.Core.Cars;
using static Dova.Core.Levels.LevelRules;
using static Dova.Core.Levels.TrackObjectRules;

namespace Dova.Core.Levels;

/// <summary>Where riders may change their vehicle, and what a stretch that is flown must be like.</summary>
static class GateRules
{
    /// <summary>A wing needs so much road to get up, and a rider who comes down from it so much to find his wheels.</summary>
    const float RunUp = 20, Landing = 100;

    /// <summary>Nobody can be set down in a gap: who is wrecked there flies all of it again.</summary>
    const float LongestFlight = 300;

    /// <summary>Vehicles take a moment to turn into each other.</summary>
    const float Spacing = 30;

    public static void Check(LevelPlan plan)
    {
        var last = plan.StartLine;
        foreach (var gate in plan.Gates.OrderBy(gate => gate.At))
        {
            var place = $"the gate at {gate.At} m";
            if (gate.Vehicle == VehicleType.None || !Enum.IsDefined(gate.Vehicle))
                Refuse(plan, "a gate names a vehicle", place);
            if (gate.At < last + Spacing || gate.At >= plan.FinishLine)
                Refuse(plan, $"gates stand between start and finish, {Spacing} m after the start line and each other", place);
            if (Along(plan, gate.At, gate.At + RunUp).Any(stretch => stretch.IsGap))
                Refuse(plan, $"a gate stands on the road, at least {RunUp} m before it ends", place);
            if (plan.IsFlown(gate.At - 1) && gate.Vehicle != VehicleType.Wing)
                CheckLanding(plan, gate.At, place);
            last = gate.At;
        }
        if (plan.IsFlown(plan.FinishLine))
            Refuse(plan, "nobody finishes on the wing, which can't stop", $"the gate at {last} m");
    }

    public static void CheckFlight(LevelPlan plan, float from, float to, string place)
    {
        if (to - from >= LongestFlight)
            Refuse(plan, $"a gap that is flown is shorter than {LongestFlight} m", place);
        if (HasDanger(plan, from, to))
            Refuse(plan, "nothing deadly stands in a gap that is flown", place);
    }

    static void CheckLanding(LevelPlan plan, float at, string place)
    {
        if (Along(plan, at, at + Landing).Any(part => part.IsGap || part.Turn != 0 || part.Road >= RoadKind.Tunnel)
            || HasDanger(plan, at, at + Landing))
            Refuse(plan, $"wings come down on {Landing} m of straight, clear road", place);
    }
}
