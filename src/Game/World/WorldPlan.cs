/*
 * Fills a Scenery from the level's plan, theme and track line in a single pass through Build. The
 * helpers work in distances along the track, which FrameAt and EdgeAt turn into places, and ask
 * one shared Roadsides what borders the road there. One Ground likewise serves the supports,
 * billboards, city, waterfront and skyline. Stands and billboards note their stretches in a common
 * list that later steps read, so the order of calls in Build matters.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Puts the scenery of a level together: land, city, sights, and all that dresses the road.</summary>
public sealed class WorldPlan(LevelPlan plan, Theme theme, TrackLine track)
{
    const float SharpTurn = 38;
    const float PennantSpacing = 32;

    readonly Roadsides sides = new(plan, track);

    /// <summary>Stretches of roadside that stands and boards have taken.</summary>
    readonly List<(float From, float To, int Side)> taken = [];

    public void Build(Scenery world)
    {
        var ground = new Ground(track, sides, theme);
        ground.Build(world);
        new RoadSupports(track, ground).Build(world);
        // Start and finish come before the stretches because their stands fill the list of taken
        // stretches. Billboards then keep clear of those and add their own, and Waterfront
        // receives the result.
        AddStart(world);
        AddFinish(world);
        DressStretches(world, ground);
        new CityPlan(track, sides, ground, theme, Sights.Places(plan, track)).Build(world);
        new Waterfront(track, sides, ground, taken).Build(world);
        Skyline.Build(world, track, ground, theme);
        AddBalloons(world);
        Sights.Build(world, plan, track, theme);
    }

    void AddStart(Scenery world)
    {
        var line = plan.StartLine;
        StartGate.Add(world, track.FrameAt(line + 12), track.EdgeAt(line + 12) + 1.4f, SignCatalogue.Start, Palette.RoyalBlue);
        TrackDressing.Chequers(world, track, line + 2.4f);
        foreach (var place in plan.Grid)
            TrackDressing.GridBox(world, track, line + place.Y, place.X);
        AddCrowd(world, line - 6, line + 60);
        AddPennants(world, line + 40, line + 140);
    }

    void AddPennants(Scenery world, float from, float to)
    {
        // The end itself is left out: from 40 to 140 past the line, rows stand at 40, 72, 104 and
        // 136.
        for (var distance = from; distance < to; distance += PennantSpacing)
        {
            var (frame, edge) = (track.FrameAt(distance), track.EdgeAt(distance));
            StreetFurniture.Pennants(world.Thin, frame.Point(-edge, 8), frame.Point(edge, 8));
            foreach (var side in (float[])[-1, 1])
                world.Detail.Box(frame.Point(side * edge, 4), new Vector3(0.14f, 8, 0.14f), 0, Palette.OffWhite);
        }
    }

    void AddFinish(Scenery world)
    {
        StartGate.Add(world, track.FrameAt(plan.FinishLine), track.EdgeAt(plan.FinishLine) + 1.4f, SignCatalogue.Finish,
            Color.Rgb(0xC42A5E));
        TrackDressing.Chequers(world, track, plan.FinishLine);
        AddCrowd(world, plan.FinishLine - 50, plan.FinishLine + 40);
    }

    void AddCrowd(Scenery world, float from, float to)
    {
        foreach (var side in (int[])[-1, 1])
        {
            // The roadside at the first distance decides alone: water there means neither
            // spectators nor a stand on that side.
            if (sides.At(from, side) == Roadside.Water)
                continue;
            Spectators.Line(world, track, from, to, side * (track.EdgeAt(from) + 1.6f), seed: 5 + side);
            // Beside houses or towers the spectators stay, but no stand is added or noted. The
            // middle of the stretch decides, which at the start is 27 past the line.
            if (sides.At((from + to) / 2, side) is Roadside.Houses or Roadside.Towers)
                continue;
            // Half a stand before the end, so that the stand fills the stretch noted below. Its
            // height is 0 whatever the road's, and side 1 is turned by 180 against side -1.
            var frame = track.FrameAt(to - Grandstand.Length / 2);
            using (world.At(frame.Point(side * (track.EdgeAt(frame.Distance) + 5), 0) with { Y = 0 }, frame.Heading() + (side > 0 ? 180
                : 0)))
                Grandstand.Add(world);
            taken.Add((to - Grandstand.Length, to, side));
        }
    }

    void DressStretches(Scenery world, Ground ground)
    {
        var distance = 0f;
        for (var i = 0; i < plan.Track.Length; i++)
        {
            var stretch = plan.Track[i];
            var end = distance + TrackCurves.LengthOf(stretch);
            // The first match wins, so loops and gaps get no arrows or billboard, nor do turns
            // gentler than SharpTurn or straights under 60. A straight of 60 has its billboard
            // tried at 42.
            if (stretch.IsLoop)
                LoopTowers.Add(world, track, distance + 20, end - 20, theme);
            else if (stretch.IsGap)
            {
                TrackDressing.Ramp(world, track, distance);
                TrackDressing.LandingEdge(world, track, end);
                JumpHoop.Add(world, track.FrameAt((distance + end) / 2, 0, 4.6f));
            }
            else if (MathF.Abs(stretch.Turn) >= SharpTurn)
                TrackDressing.TurnArrows(world, track, distance + stretch.Length * 0.15f, end - stretch.Length * 0.15f, stretch.Turn);
            else if (stretch.Turn == 0 && stretch.Length >= 60)
            {
                TrackDressing.LaneArrows(world, track, distance + 20, end - 10);
                AddBillboard(world, ground, distance + stretch.Length * 0.7f, i);
            }
            // Stands apart from the chain above, so a tunnel gets its portal whatever its shape.
            if (stretch.Road == RoadKind.Tunnel)
                TunnelPortal.Add(world, track.FrameAt(distance), track.EdgeAt(distance), theme);
            distance = end;
        }
    }

    /// <summary>On the open side of a straight, turned a little towards the riders.</summary>
    void AddBillboard(Scenery world, Ground ground, float distance, int number)
    {
        // Side -1 is tried only when side 1 is ruled out; if both are, the straight goes without a
        // billboard.
        foreach (var side in (int[])[1, -1])
        {
            if (sides.At(distance, side) is Roadside.Houses or Roadside.Towers or Roadside.Water)
                continue;
            var frame = track.FrameAt(distance);
            var place = frame.Point(side * (track.EdgeAt(distance) + 8), 0) with { Y = 0 };
            // Low land rules a place out, and so does a taken stretch: one from 100 to 140 bars
            // distances between 92 and 148 on its side.
            if (ground.Land(new(place.X, place.Z)) < 4 || taken.Exists(t => t.Side == side && distance > t.From - 8 && distance < t.To + 8))
                continue;
            using (world.At(place, frame.Heading() + side * 14))
                Billboards.Board(world, SignCatalogue.Billboards[number % SignCatalogue.Billboards.Count], 12, 5.5f);
            taken.Add((distance - 7, distance + 7, side));
            return;
        }
    }

    void AddBalloons(Scenery world)
    {
        if (theme.IsNight)
            return;
        // One source with a fixed seed feeds each draw below, so adding, dropping or reordering a
        // call alters the balloons that follow.
        var dice = new RandomSource(8);
        Color[] colors = [Palette.Magenta, Palette.Cyan, Palette.Yellow, Palette.Orange];
        for (var distance = 260f; distance < track.Length; distance += dice.Range(170f, 300f))
        {
            var side = dice.Chance(0.5) ? -1 : 1;
            var place = track.FrameAt(distance).Position + new Vector3(side * dice.Range(90f, 330f), dice.Range(90f, 190f), 0);
            using (world.At(place))
                BaySights.Balloon(world.Thin, dice.Range(11f, 16f), dice.Pick(colors));
        }
    }
}
