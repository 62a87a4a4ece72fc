using Dova.Core.Levels;
using Dova.Engine;

namespace Dova.World;

/// <summary>Puts the scenery of a level together: land, city, sights, and all that dresses the road.</summary>
public sealed class WorldPlan(LevelPlan plan, Theme theme, TrackLine track, Hills hills)
{
    const float SharpTurn = 38;
    const float GarlandSpacing = 32;
    const float LongestFlight = 130, HoopSpacing = 60;

    /// <summary>Nothing tall stands this far before a board, or it would hide it.</summary>
    const float BoardView = 48;

    /// <summary>No garland or board stands this far before the first sight of a level.</summary>
    const float LandmarkView = 200;

    readonly Roadsides sides = new(plan, track);

    readonly Claims claims = new();

    public void Build(Scenery world)
    {
        var ground = new Ground(track, sides, hills, theme);
        ground.Build(world);
        new RoadSupports(track, ground, theme).Build(world);
        Sights.Claim(plan, claims);
        AddStart(world);
        AddFinish(world);
        DressStretches(world, ground);
        new CityPlan(track, sides, ground, theme, Sights.Places(plan, track)).Build(world);
        new RoadLining(plan, theme, track, claims).Build(world);
        new Verges(track, sides, ground, theme, claims).Build(world);
        new Boating(track, ground, theme, Sights.Places(plan, track)).Build(world);
        world.SeenFromAfar(() => Skyline.Build(world, track, ground, theme));
        Fliers.Build(world, track, theme);
        new Rooftops(track, sides, theme).Build(world);
        Sights.Build(world, plan, track, ground, theme);
    }

    void AddStart(Scenery world)
    {
        var line = plan.StartLine;
        var gate = line + StartGate.AfterStartLine;
        StartGate.Add(world, track.FrameAt(gate), track.EdgeAt(gate) + 1.4f, SignCatalogue.Start, theme.Gate);
        TrackDressing.Chequers(world, track, line + 2.4f);
        foreach (var place in plan.Grid)
            TrackDressing.GridBox(world, track, line + place.Y, place.X);
        AddCrowd(world, line - 10, line + 44, gate);
    }

    void AddFinish(Scenery world)
    {
        StartGate.Add(world, track.FrameAt(plan.FinishLine), track.EdgeAt(plan.FinishLine) + 1.4f, SignCatalogue.Finish,
            Color.Rgb(0xC42A5E));
        TrackDressing.Chequers(world, track, plan.FinishLine);
        AddCrowd(world, plan.FinishLine - 24, plan.FinishLine + 50, gate: plan.FinishLine);
    }

    void AddCrowd(Scenery world, float from, float to, float gate)
    {
        foreach (var side in (int[])[-1, 1])
        {
            if (sides.At(from, side) == Roadside.Water)
                continue;
            Grandstand.Terrace(world, track, from, to, side, gate);
            claims.Add(from, to, side, Stature.Slim);
            if (sides.At((from + to) / 2, side).IsBuiltUp() || sides.At(to, side) is Roadside.Hills or Roadside.Water)
                continue;
            var frame = track.FrameAt(to - Grandstand.Length / 2);
            using (world.At(frame.Point(side * (track.EdgeAt(frame.Distance) + 5), 0) with { Y = 0 }, frame.Heading() + (side > 0 ? 180
                : 0)))
                Grandstand.Add(world);
            claims.Add(to - Grandstand.Length, to, side, Stature.Low | Stature.Tall);
        }
    }

    void DressStretches(Scenery world, Ground ground)
    {
        var (boards, before) = (0, RoadKind.Street);
        foreach (var (stretch, from, to, road) in plan.Walk())
        {
            var length = to - from;
            if (stretch.IsLoop)
                world.SeenFromAfar(() => LoopTowers.Add(world, track, from + TrackCurves.LoopTurnLength, to - TrackCurves.LoopTurnLength,
                    theme));
            else if (stretch.IsGap && plan.IsFlown(from))
                DressFlight(world, from, to);
            else if (stretch.IsGap)
            {
                TrackDressing.Ramp(world, track, from);
                TrackDressing.LandingEdge(world, track, to);
                JumpHoop.Add(world, track.FrameAt((from + to) / 2, 0, 4));
            }
            else if (road == RoadKind.Tunnel)
            {
                if (before != road)
                    TunnelPortal.Add(world, track.FrameAt(from), track.EdgeAt(from), theme);
            }
            else if (MathF.Abs(stretch.Turn) >= SharpTurn)
            {
                TrackDressing.TurnArrows(world, track, theme.BendSign, from + length * 0.15f, to - length * 0.15f, stretch.Turn);
                claims.Add(from + length * 0.15f - 14, to - length * 0.15f, -MathF.Sign(stretch.Turn), Stature.Slim);
            }
            else if (stretch.Turn == 0 && length >= 60 && from > plan.StartLine)
            {
                TrackDressing.LaneArrows(world, track, from + 20, to - 10);
                AddBillboard(world, ground, from + length * 0.7f, boards++);
            }
            if (road == RoadKind.Street && !stretch.IsGap && from > plan.StartLine)
                AddGarlands(world, from, to, isStraight: stretch.Turn == 0 && length >= 60);
            before = road;
        }
    }

    /// <summary>Over straights in town, and twice as close all through a market.</summary>
    void AddGarlands(Scenery world, float from, float to, bool isStraight)
    {
        var kind = sides.At((from + to) / 2, -1);
        if (kind != Roadside.Market && (!isStraight || kind is Roadside.Hills or Roadside.Yard or Roadside.Docks or Roadside.Water))
            return;
        for (var distance = from + 8; distance < to; distance += kind == Roadside.Market ? GarlandSpacing / 2 : GarlandSpacing)
            if (IsOpenAbove(distance))
                TrackDressing.Garland(world, track, distance, theme, isBetweenHouses: kind == Roadside.Market);
    }

    /// <summary>Without a road, only hoops show the way.</summary>
    void DressFlight(Scenery world, float from, float to)
    {
        var hoops = Math.Max(1, (int)((to - from) / HoopSpacing));
        for (var i = 0; i < hoops; i++)
            JumpHoop.Add(world, track.FrameAt(float.Lerp(from, to, (i + 0.5f) / hoops), 0, 6));
        if (track.Gaps.Exists(gap => MathF.Abs(gap.To - to) < 1))
            TrackDressing.LandingEdge(world, track, to);
    }

    /// <summary>Not where riders fly, or something else spans the road.</summary>
    bool IsOpenAbove(float distance) =>
        !track.Gaps.Exists(gap => distance > gap.From - 90 && distance < gap.To + LongestFlight)
        && !plan.IsFlown(distance) && plan.Gates.All(gate => MathF.Abs(distance - gate.At) > 20)
        && MathF.Abs(distance - plan.FinishLine) > 20
        && plan.Sights.Take(1).All(landmark => landmark.Position.Z - distance is < 0 or > LandmarkView)
        && Sights.Places(plan, track).All(sight => Vector2.Distance(sight, track.FrameAt(distance).Position.Flat()) > 20);

    /// <summary>On the open side of a straight, turned a little towards the riders.</summary>
    void AddBillboard(Scenery world, Ground ground, float distance, int number)
    {
        foreach (var side in (int[])[1, -1])
        {
            if (plan.Sights.Take(1).Any(landmark => landmark.Position.Z - distance is > 0 and < LandmarkView)
                || sides.At(distance, side).IsBuiltUp()
                || sides.At(distance, side) is Roadside.Water or Roadside.Hills or Roadside.Roofs
                || track.FrameAt(distance).Position.Y > 3)
                continue;
            var frame = track.FrameAt(distance);
            var place = frame.Point(side * (track.EdgeAt(distance) + 8), 0) with { Y = 0 };
            if (ground.Land(new(place.X, place.Z)) < 4 || !claims.IsFree(distance, side, Stature.Low))
                continue;
            using (world.At(place, frame.Heading() + side * 14))
                Billboards.Board(world, SignCatalogue.Billboard(theme.Town, number), 12, 5.5f);
            claims.Add(distance - BoardView, distance, side, Stature.Tall | Stature.Slim);
            claims.Add(distance - 7, distance + 7, side, Stature.Low | Stature.Tall);
            return;
        }
    }
}
