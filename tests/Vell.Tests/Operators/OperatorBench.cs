/*
 * Provides the surroundings in which a single operator can be tested without a real screen. Gauges
 * holds one input for each kind of value, and OperatorBench puts it on a root component, adds
 * operators below it and binds their inputs by property name. A test then changes the Gauges, lets
 * time pass with Run where the operator needs it, and reads the output with Shown or Hear. Each
 * bench resets the engine's state, so a test should work with one bench at a time.
 */
using Dova.Engine;

namespace Vell.Tests.Operators;

/// <summary>A view model with inputs for all operators.</summary>
sealed class Gauges : ViewModel
{
    public ObservableVariable<int> Count { get; } = new();
    public ObservableVariable<int> Other { get; } = new();
    public ObservableVariable<long> Distance { get; } = new();
    public ObservableVariable<float> Speed { get; } = new();
    public ObservableVariable<double> Ratio { get; } = new();
    public ObservableVariable<bool> Flag { get; } = new();
    public ObservableVariable<bool> OtherFlag { get; } = new();
    public ObservableVariable<string?> Text { get; } = new();
    public ObservableVariable<DateTime> Date { get; } = new();
    public ObservableVariable<Rank> Rank { get; } = new();
    public ObservableCollection<int> Laps { get; } = [];
    public ObservableCollection<string> Names { get; } = [];
    public ObservableCommand<int> Bet { get; } = new();
    public ObservableEvent<int> Scored { get; } = new();
    public ObservableEvent Crashed { get; } = new();
    public ObservableEvent Landed { get; } = new();
}

/// <summary>A view with a view model on top and operators below, on a clock turned by hand.</summary>
sealed class OperatorBench
{
    readonly ViewModelComponent container;

    public OperatorBench()
    {
        // The reset comes before the scene is built, and the container gets its view model before
        // any operator can be added, so operators find their inputs when they are created.
        App.Reset();
        Errors = new ErrorLog();
        View = new SceneObject("View");
        container = View.AddComponent<ViewModelComponent>();
        container.ViewModel = Gauges;
    }

    public Gauges Gauges { get; } = new();
    public ErrorLog Errors { get; }
    public SceneObject View { get; }

    public T Add<T>(Action<T> configure) where T : Component, new() => new SceneObject(typeof(T).Name, View).AddComponent(configure);

    /// <summary>An operator whose one input is that property.</summary>
    public T From<T, TFrom, TTo>(string property, Action<T>? configure = null) where T : ProcessorOperator<TFrom, TTo>, new() => Add<T>(o =>
    {
        // The input is bound before configure runs, so configure can still change the binding
        // type, set options or do nothing when it is left out.
        o.fromBinding.To(container, property);
        configure?.Invoke(o);
    });

    public void Point(BindingInfo info, string property) => info.To(container, property);

    /// <summary>
    /// Properties are bound in the given order, which decides the operands: the first is the left
    /// side of a subtraction or {0} in a format. A name may be repeated.
    /// </summary>
    public void Point(BindingInfoList list, params string[] properties)
    {
        foreach (var property in properties)
            list.Add(container, property);
    }

    /// <summary>What a view below the operator would show: "-" for no value.</summary>
    public static string Shown(ViewModelComponent component)
    {
        // The output's type depends on the operator, so it is fetched by reflection and read
        // dynamically. The component must have a view model.
        dynamic output = component.ViewModel!.GetType().GetProperty("Value")!.GetValue(component.ViewModel)!;
        switch ((object)output)
        {
            case IObservableCommand command:
                return command.CanExecute.Value ? "open" : "shut";
            case System.Collections.IEnumerable items:
                return $"[{string.Join(' ', items.Cast<object>())}]";
        }
        // Commands with an argument are recognised by their CanExecute property. This has to come
        // before the last line, which expects a variable with HasValue and Value.
        if (output.GetType().GetProperty("CanExecute") != null)
            return output.CanExecute.Value ? "open" : "shut";
        return output.HasValue ? Convert.ToString((object?)output.Value) ?? "null" : "-";
    }

    /// <summary>All values that a view below the operator hears from now on.</summary>
    public static List<T> Hear<T>(ViewModelComponent component)
    {
        // T must match the output's type exactly. Commands and collections match no case and leave
        // the list empty. The subscription is not removed, so the list goes on filling after a
        // pause.
        var heard = new List<T>();
        switch (component.ViewModel)
        {
            case OperatorVariableViewModel<T> variable:
                variable.Value.Changed += heard.Add;
                break;
            case OperatorEventViewModel<T> raised:
                raised.Value.Raised += heard.Add;
                break;
        }
        return heard;
    }

    /// <summary>
    /// Time becomes whole frames: 0.45 s at 60 frames per second is 27 frames. Less than half a
    /// frame runs none.
    /// </summary>
    public static void Run(double seconds, int framesPerSecond = 60) =>
        FrameLoop.RunFrames((int)Math.Round(seconds * framesPerSecond), 1.0 / framesPerSecond);
}
