/*
 * Drives binders on one scene object from a view model and checks what reaches the animator, the
 * particles and a command. The constructor gives the tests an inactive view whose container holds
 * the rider. A test adds binders, pointing them at the container inside the AddComponent callback,
 * and only then switches the view on, which starts the bindings. From there values flow from the
 * rider's observables through the binder into the engine component or into a counter.
 */
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Rendering;

namespace Vell.Tests.Binders;

public sealed class SceneBinderTests
{
    readonly RiderViewModel rider = new();
    readonly SceneObject view;
    readonly ViewModelComponent container;

    public SceneBinderTests()
    {
        App.Reset();
        // Starting inactive leaves time to finish the set-up, such as the animator's controller,
        // before anything binds.
        view = new SceneObject("View", active: false);
        container = view.AddComponent<ViewModelComponent>();
        container.ViewModel = rider;
    }

    [Fact]
    public void A_view_model_drives_an_animator_and_clips_execute_commands()
    {
        var greetings = 0;
        rider.Greet.ExecuteRequested += () => greetings++;
        rider.Speed.Value = 3;
        rider.Place.Value = 2;
        var binder = view.AddComponent<AnimatorBinder>(binder =>
        {
            binder.floatParameters = [Bind(new AnimatorFloatParameterBindingInfo(), "Speed", nameof(rider.Speed))];
            binder.intParameters = [Bind(new AnimatorIntParameterBindingInfo(), "Place", nameof(rider.Place))];
            binder.setTriggerEvents = [Bind(new AnimatorEventBindingInfo(), "Crash", nameof(rider.Crashed))];
            binder.eventsCommands = [new AnimatorEventDescritor { Name = "greet" }];
            binder.eventsCommands[0].CommandBinding.To(container, nameof(rider.Greet));
        });
        // Nothing here adds an Animator; the test relies on one coming with the AnimatorBinder.
        var animator = view.GetComponent<Animator>()!;
        animator.Controller = new AnimatorController
        {
            Parameters = [new("Speed", ParameterKind.Float), new("Place", ParameterKind.Int), new("Crash", ParameterKind.Trigger)],
        };
        view.SetActive(true);
        rider.Crashed.Raise();
        binder.ExecuteEvent("greet");
        // A name without a matching entry must pass quietly, so the count below stays at 1.
        binder.ExecuteEvent("nobody");
        Assert.Equal((3, 2, true, 1), (animator.GetFloat(Animator.Hash("Speed")), animator.GetInt(Animator.Hash("Place")),
            animator.GetBool(Animator.Hash("Crash")), greetings));

        view.SetActive(false);
        binder.ExecuteEvent("greet");
        Assert.Equal(1, greetings);
    }

    [Fact]
    public void Particles_play_with_an_event_only_while_their_binder_is_on()
    {
        var binder = view.AddComponent<ParticleSystemBinder>(binder => binder.play.To(container, nameof(rider.Crashed)));
        var particles = view.GetComponent<ParticleSystem>()!;
        view.SetActive(true);
        // Only the component goes off while its object stays active, and that alone must stop it
        // from hearing the event.
        binder.Enabled = false;
        rider.Crashed.Raise();
        Assert.False(particles.IsPlaying);
        binder.Enabled = true;
        rider.Crashed.Raise();
        Assert.True(particles.IsPlaying);
    }

    [Fact]
    public void Events_of_a_template_follow_a_value_and_execute_a_command()
    {
        var greetings = 0;
        rider.Greet.ExecuteRequested += () => greetings++;
        var command = view.AddComponent<CommandBinder>(binder => binder.command.To(container, nameof(rider.Greet)));
        view.AddComponent<EngineEventBinder>(binder =>
        {
            binder.variable.To(container, nameof(rider.Speed));
            binder.onVariableChange.Raised += command.ExecuteCommand;
        });
        view.SetActive(true);
        rider.Speed.Value = 5;
        // One greeting comes from switching the view on, which hands over the current Speed, and
        // the other from the change to 5.
        Assert.Equal(2, greetings);
        command.Enabled = false;
        rider.Speed.Value = 6;
        Assert.Equal(2, greetings);
    }

    /// <summary>
    /// Returns the same object it fills, so that a parameter can be created and bound inside a
    /// collection expression.
    /// </summary>
    T Bind<T>(T parameter, string name, string property) where T : AnimatorParameterBindingInfo
    {
        parameter.name = name;
        parameter.binding.To(container, property);
        return parameter;
    }
}
