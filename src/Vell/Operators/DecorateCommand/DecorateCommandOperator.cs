using Dova.Engine;
using Dova.Engine.Canvas2D;

namespace Vell;

/// <summary>Turns a command with a parameter into one without: the parameter is a constant or comes from a variable.</summary>
public abstract class DecorateCommandOperator<T> : Operator
{
    /// <summary>Executes the command by itself, each time it becomes possible.</summary>
    public bool executeAutoIfCan;

    public BindingInfo command = BindingInfo.Command<T>();
    public ConstantBindingInfo<T> decoration = new();

    readonly ObservableCommand exposedCommand = new();
    CommandBinding<T> commandBinding = null!;
    VariableBinding<T> decorationBinding = null!;
    bool isBinding;

    protected override Type GetInjectionType() => typeof(CommandViewModel);

    protected override void OnCreate()
    {
        base.OnCreate();
        exposedCommand.ExecuteRequested += OnExposedCommandExecuteRequested;
        ViewModel = new CommandViewModel(exposedCommand);
        commandBinding = RegisterCommand<T>(command).OnCanExecuteChanged(OnCommandCanExecuteChanged).GetBinding();
        decorationBinding = RegisterVariable<T>(decoration).GetBinding();
    }

    protected override void OnEnable()
    {
        // The command binds first; executing it then would send no decoration, and a second time with it.
        isBinding = true;
        base.OnEnable();
        isBinding = false;
        OnCommandCanExecuteChanged(commandBinding.Property.CanExecute.Value);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        OnCommandCanExecuteChanged(false);
    }

    void OnExposedCommandExecuteRequested() => commandBinding.Property.Execute(decorationBinding.Property.Value);

    void OnCommandCanExecuteChanged(bool canExecute)
    {
        if (isBinding)
            return;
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
