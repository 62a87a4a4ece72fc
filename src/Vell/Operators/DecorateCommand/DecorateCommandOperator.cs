using Dova.Engine;
using Dova.Engine.Canvas2D;

namespace Vell;

/// <summary>Turns a command with a parameter into one without: the parameter is a constant or comes from a variable.</summary>
public abstract class DecorateCommandOperator<T> : Operator
{
    /// <summary>Executes the command by itself, each time it becomes possible.</summary>
    public bool executeAutoIfCan;

    /// <summary>The command that takes the parameter.</summary>
    public BindingInfo command = BindingInfo.Command<T>();

    /// <summary>The parameter; the type's default while there is none.</summary>
    public ConstantBindingInfo<T> decoration = new();

    readonly ObservableCommand exposedCommand = new();
    CommandBinding<T> commandBinding = null!;
    VariableBinding<T> decorationBinding = null!;

    protected override Type GetInjectionType() => typeof(CommandViewModel);

    protected override void OnCreate()
    {
        base.OnCreate();
        exposedCommand.ExecuteRequested += OnExposedCommandExecuteRequested;
        ViewModel = new CommandViewModel(exposedCommand);
        // Bound first, the decoration is there when the command turns out to be possible.
        decorationBinding = RegisterVariable<T>(decoration).GetBinding();
        commandBinding = RegisterCommand<T>(command).OnCanExecuteChanged(OnCommandCanExecuteChanged).GetBinding();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // A command that wasn't found tells nothing.
        exposedCommand.CanExecute.Value = commandBinding.Property.CanExecute.Value;
    }

    void OnExposedCommandExecuteRequested() => commandBinding.Property.Execute(decorationBinding.Property.Value);

    void OnCommandCanExecuteChanged(bool canExecute)
    {
        exposedCommand.CanExecute.Value = canExecute;
        if (canExecute && executeAutoIfCan)
            OnExposedCommandExecuteRequested();
    }
}

public sealed class BoolDecorateCommandOperator : DecorateCommandOperator<bool>;
public sealed class ColorDecorateCommandOperator : DecorateCommandOperator<Color>;
public sealed class DoubleDecorateCommandOperator : DecorateCommandOperator<double>;
public sealed class FloatDecorateCommandOperator : DecorateCommandOperator<float>;
public sealed class IntDecorateCommandOperator : DecorateCommandOperator<int>;
public sealed class LongDecorateCommandOperator : DecorateCommandOperator<long>;
public sealed class SpriteDecorateCommandOperator : DecorateCommandOperator<Sprite?>;
public sealed class StringDecorateCommandOperator : DecorateCommandOperator<string?>;
public sealed class TransformDecorateCommandOperator : DecorateCommandOperator<Transform?>;
public sealed class Vector2DecorateCommandOperator : DecorateCommandOperator<Vector2>;
public sealed class Vector3DecorateCommandOperator : DecorateCommandOperator<Vector3>;
