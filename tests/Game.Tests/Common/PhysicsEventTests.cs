/*
 * Checks that a physics event handler raises just the wired events whose type matches the
 * callback, and a Once event a single time. The test calls the listener interfaces directly, so no
 * bodies or physics steps are needed.
 */
using Dova.Common.Physics;
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Game.Tests;

public sealed class PhysicsEventTests
{
    [Fact]
    public void A_wired_event_answers_its_own_kind_of_touch_and_may_do_so_once()
    {
        var (enters, exits, first) = (0, 0, 0);
        var handler = new SceneObject("Mat").AddComponent<PhysicsEngineEventHandler>(mat => mat.Events =
            [Wire(PhysicsEventType.TriggerEnter, () => enters++), Wire(PhysicsEventType.TriggerExit, () => exits++),
                Wire(PhysicsEventType.TriggerEnter, () => first++, once: true)]);
        ITriggerListener touched = handler;
        for (var i = 0; i < 3; i++)
            touched.OnTriggerEnter(null!);
        touched.OnTriggerExit(null!);
        ((IContactListener)handler).OnContactEnter(default);
        // Three enters raise the plain event thrice and the Once event once; the contact adds to
        // none.
        Assert.Equal((3, 1, 1), (enters, exits, first));

        static PhysicsEngineEvent Wire(PhysicsEventType type, Action call, bool once = false)
        {
            var wired = new PhysicsEngineEvent { Type = type, Once = once };
            wired.Event.Raised += call;
            return wired;
        }
    }
}
