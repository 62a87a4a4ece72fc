/*
 * Turns the lists of a level plan into scene objects owned by the track. Add is the only way in
 * and calls one helper for each kind of entry. Jump triggers and signals only get a
 * RacetrackRelative position here, so LevelScene calls PositionOnRacetrack on the track's children
 * after Add has returned. Traffic and movers are created at once but stand still until a one-time
 * signal on the track sets them off. A missing template is logged by Find, and traffic and movers
 * then leave that object out.
 */
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Rendering;
using Dova.Engine.Splines;
using Dova.SplineExtensions;
using Dova.Tracks;
using Dova.World;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>Puts onto a level's track what its plan says stands, lies and moves there.</summary>
static class LevelObjects
{
    /// <summary>
    /// Shared by the marks of all drift areas.
    /// </summary>
    static readonly Material DriftMaterial = new Material("area").Set("_BaseColor", WorldColors.Orange);

    public static void Add(LevelPlan plan, Racetrack track)
    {
        foreach (var item in plan.Objects)
            AddRow(track, item);
        // Flown gaps get no jump triggers, just as LevelScene gives them no death zone.
        foreach (var (_, lip, _, _) in plan.Walk().Where(part => part.Stretch.IsGap && !plan.IsFlown(part.From)))
            TrickRampTemplate.AddTriggers(AddAt(track, "Jump", new Vector3(0, 0, lip)), 2 * TrackCurves.TemplateHalfWidth, lipHeight: 0);
        foreach (var drift in plan.Drifts)
            AddDrift(track, drift.X, drift.Y);
        foreach (var lane in plan.Lanes)
            AddLane(track, lane);
        foreach (var traffic in plan.Traffic)
            AddTraffic(track, traffic);
        foreach (var mover in plan.Movers)
            AddMover(track, mover, plan.StartLine);
    }

    /// <summary>
    /// The seed is the row's distance without its fraction, so a plan scatters its rows the same
    /// way on each load. Rows at 120.2 and 120.9 both get the seed 120. Moving a row to another
    /// whole number therefore also changes its scatter.
    /// </summary>
    static void AddRow(Racetrack track, ObjectPlan item)
    {
        var row = new SceneObject("Row", track.Owner);
        // Zero or less leaves the row without any restriction.
        if (item.After > 0)
            row.AddComponent<RestrictionActivator>().restrictions = [new LevelPassedRestriction { LevelNumber = item.After }];
        // The race looks for its obstacles and pads before anything comes alive.
        row.AddComponent<RacetrackObjectSpawner>(spawner =>
        {
            (spawner.template, spawner.count, spawner.spawnStep) = (Find(item.Template, item.Position.Z), item.Count, item.Step);
            (spawner.position, spawner.rotation) = (item.Position, Vector3.UnitY * item.Turn);
            (spawner.randomize, spawner.seed) = (true, (int)item.Position.Z);
            (spawner.positionRandom, spawner.rotationRandom) = (item.Scatter, Vector3.UnitY * item.TurnScatter);
        }).Spawn();
    }

    static void AddDrift(Racetrack track, float from, float to)
    {
        // The area wants a start and a length, not two ends: a drift from 100 to 160 becomes
        // position 100, length 60. The mark's offset of 0.06 differs from the 0.07 of a boost
        // lane, which keeps the two out of one plane where they overlap.
        var drift = new SceneObject("Drift", track.Owner);
        drift.AddComponent<DriftArea>(area => (area.position, area.length) = (from, to - from));
        drift.AddComponent<RacetrackAreaMeshRenderer>(mark =>
            (mark.material, mark.tiling, mark.vSlice, mark.yOffset, mark.step) = (DriftMaterial, Vector2.One, float.MaxValue, 0.06f, 2));
    }

    static void AddLane(Racetrack track, LanePlan plan)
    {
        var lane = new SceneObject("Boost lane", track.Owner);
        lane.AddComponent<TrackFollowerOffsetPointsCache>(line =>
        {
            // Spreads the keys evenly over 0 to 1: three values land at 0, 0.5 and 1. With a
            // single value the divisor would be 0 and the key's time not a number; Math.Max makes
            // it 1, and the key sits at 0.
            var last = Math.Max(1, plan.Across.Length - 1);
            line.pointXOffsetCurve = new AnimationCurve([.. plan.Across.Select((x, i) => new Keyframe((float)i / last, x))]);
            (line.pointStep, line.pointYOffset) = (1, 0.07f);
            line.Shape(plan.From, plan.To);
        });
        // Covers the same stretch as the line above, so both must be changed together.
        lane.AddComponent<BoostlaneArea>(area =>
        {
            (area.position, area.length, area.affectDistance) = (plan.From, plan.To - plan.From, LanePlan.Reach);
            area.speedModifierConfig = Assets.Require<SpeedModifierConfig>("configs/race/Boostlane");
        });
        lane.AddComponent<BoostlaneRenderer>();
    }

    static void AddTraffic(Racetrack track, TrafficPlan plan)
    {
        // With no place of its own on the track: where a wrecked rider comes back must not depend on where the cars once stood.
        var way = new SceneObject("Traffic", track.Owner).AddComponent<TrackFollowerPointsCache>();
        way.Follow(track, plan.From, plan.To, plan.Across);
        // Comes before the loop, which reads TotalDistance to place oncoming cars.
        way.RecalculateCache();
        // Lies ahead of the stretch by the warning distance, so the cars are already moving when
        // the player gets to its start.
        var signal = AddSignal(track, plan.From - TrafficPlan.Warning);
        for (var i = 0; i < plan.Count; i++)
        {
            // Templates take turns: two of them and five cars give 0, 1, 0, 1, 0. A missing one
            // leaves a hole in the line, as the other cars keep their places. A count above zero
            // needs at least one template, or the remainder divides by zero.
            if (Find(plan.Templates[i % plan.Templates.Length], plan.From) is not { } template)
                continue;
            var follower = Templates.Instantiate(template, way.Owner).GetComponent<TrackPointFollower>()!;
            follower.speed = plan.Speed;
            follower.travelDirection = plan.IsOncoming ? TravelDirection.Backward : TravelDirection.Forward;
            // Oncoming cars line up backwards from the far end: with a total of 300 and a spacing
            // of 40 they start at 300, 260 and 220, the others at 0, 40 and 80. GoToStart has to
            // come after this.
            follower.startOffset = plan.IsOncoming ? way.TotalDistance - i * plan.Spacing : i * plan.Spacing;
            follower.GoToStart();
            signal.Add(follower, TrafficTemplates.SetOff);
        }
    }

    static void AddMover(Racetrack track, MoverPlan plan, float startLine)
    {
        // The route's object stands at the mean distance of its points: 100, 120 and 170 give 130.
        // An empty route throws here.
        var middle = plan.Route.Average(point => point.Z);
        if (Find(plan.Template, middle) is not { } template)
            return;
        var route = new SceneObject("Route", track.Owner).AddComponent<SplineContainer>();
        // The knots are converted into the route's own space, so it must stand in its final place
        // before they are worked out.
        RacetrackUtil.PositionObjectOnRacetrack(route.Owner, track, new Vector3(0, 0, middle), Quaternion.Identity);
        // Each point goes from track to world to route space. The water level is a world height,
        // so it replaces Y between the two steps.
        var knots = plan.Route.Select(point => track.CalcWorldPos(point, out _, out _, out _))
            .Select(point => route.Transform.InverseTransformPoint(plan.IsAfloat ? point with { Y = Ground.WaterLevel } : point));
        // Only a looping route joins its last knot to its first; in the other modes the ends stay
        // open.
        route.Splines = [new Spline([.. knots], isClosed: plan.Loop == LoopMode.Loop)];

        var mover = Templates.Instantiate(template, route.Owner);
        // Must not play when created: the signal at the end of this method starts it.
        var animator = mover.AddComponent<SplineRouteAnimator>(added =>
        {
            (added.Loop, added.Easing, added.PlayWhenCreated) = (plan.Loop, plan.Easing, false);
            added.Alignment = plan.Steers ? AlignmentMode.SplineElement : AlignmentMode.SplineObject;
            (added.Container, added.Duration) = (route, plan.Seconds);
        });
        // A tethered mover hangs from a portal. The anchor is taken once as a world position, so
        // the route may not move afterwards. Hang runs on each update of the animator, to follow
        // the mover along its route.
        if (mover.GetComponent<Tether>() is { } tether)
        {
            Templates.Instantiate(Templates.Find(MoverTemplates.Portal)!, route.Owner);
            (tether.anchor, tether.forward) = (route.Transform.TransformPoint(MoverTemplates.Hook), route.Transform.Forward);
            animator.onUpdated.Add(tether, (hung, _) => hung.Hang());
        }
        // Movers wait for the player at the start line, so where they are during the race doesn't
        // depend on how long loading or the countdown took. The phase is a share of the round:
        // 0.25 of 8 seconds begins 2 seconds in.
        AddSignal(track, startLine).Add(animator, waiting =>
        {
            waiting.ElapsedTime = plan.Phase * plan.Seconds;
            waiting.Play();
        });
    }

    /// <summary>Raised when the player first gets so far.</summary>
    static SceneEvent AddSignal(Racetrack track, float distance) =>
        AddAt(track, "Signal", new Vector3(0, 0, distance)).AddComponent<RacetrackTrigger>(trigger => trigger.onlyOnce = true).OnTriggerEntered;

    static SceneObject AddAt(Racetrack track, string name, Vector3 place) =>
        new SceneObject(name, track.Owner).AddComponent<RacetrackRelative>(relative => relative.position = place).Owner;

    /// <summary>
    /// The distance only serves the message, to help find the entry in the plan.
    /// </summary>
    static SceneObject? Find(string path, float distance)
    {
        var template = Templates.Find(path);
        if (template == null)
            Log.Error($"[LevelObjects] There is no template '{path}' to place at {distance} m.");
        return template;
    }
}
