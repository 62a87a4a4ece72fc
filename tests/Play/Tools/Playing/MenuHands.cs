using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;

namespace Dova.Play.Playing;

/// <summary>Works the screens with one device alone. Keys and gamepad walk the selection to a control, a step at a time.</summary>
sealed class MenuHands(TestGame game, InputDevice device)
{
    const int MostSteps = 80;

    public InputDevice Device => device;

    /// <summary>The controls of this name that are within reach, also those that a list has scrolled away.</summary>
    public static Selectable[] Find(string name) => [.. Reachable().Where(control => control.Owner.Name == name)];

    /// <summary>The controls within reach that stand for a view model of this kind.</summary>
    public static (Selectable Control, T Model)[] Find<T>() where T : class =>
    [
        .. from control in Reachable()
           let model = control.Owner.GetComponentInParent<Vell.ViewModelComponent>()?.ViewModel as T
           where model != null
           select (control, model),
    ];

    /// <summary>Waits for it, as it may be on its way.</summary>
    public void Use(string name)
    {
        game.Expect(() => Find(name).Length > 0, 5, $"'{name}'");
        Use(Find(name)[0]);
    }

    public void Use(Selectable control)
    {
        if (device == InputDevice.Pointer)
        {
            game.Click(control.Owner);
            return;
        }
        for (var steps = 0; EventSystem.Selected != control.Owner; steps++)
            Move((steps < MostSteps ? FirstStepTo(control) : null)
                ?? throw new InvalidOperationException($"On {game.Window} no way leads from '{EventSystem.Selected?.Name}' to '{control.Owner.Name}'."));
        Press(Key.Enter, GamepadButton.South);
    }

    /// <summary>Takes the way out, when there is one.</summary>
    public void Leave()
    {
        if (Navigation.WayOut() is not { } wayOut)
            return;
        if (device == InputDevice.Pointer)
            game.Click(wayOut.Owner);
        else
            Press(Key.Escape, GamepadButton.East);
    }

    /// <summary>Also what a list has scrolled away.</summary>
    public static IEnumerable<Selectable> Reachable() =>
        Scenes.FindComponents<Selectable>().Where(control => control.IsReachable && !Navigation.IsCovered(control));

    /// <summary>Of the shortest way. Without a selection any direction brings one.</summary>
    static MoveDirection? FirstStepTo(Selectable goal)
    {
        if (EventSystem.Selected?.GetComponent<Selectable>() is not { IsReachable: true } start || Navigation.IsCovered(start))
            return MoveDirection.Down;
        // Along the trophy road the items hand the selection on themselves.
        if (start.GetComponent<IMove>() != null && goal.GetComponent<IMove>() != null)
            return TestGame.PlaceOf(goal.Owner).Y > TestGame.PlaceOf(start.Owner).Y ? MoveDirection.Up : MoveDirection.Down;
        var firstSteps = new Dictionary<Selectable, MoveDirection?> { [start] = null };
        for (Queue<Selectable> open = new([start]); !firstSteps.ContainsKey(goal) && open.TryDequeue(out var at);)
            foreach (var direction in Enum.GetValues<MoveDirection>())
                if (Navigation.Neighbour(at, direction) is { } next && firstSteps.TryAdd(next, firstSteps[at] ?? direction))
                    open.Enqueue(next);
        return firstSteps.GetValueOrDefault(goal);
    }

    void Move(MoveDirection direction)
    {
        Press(Enum.Parse<Key>($"{direction}"), Enum.Parse<GamepadButton>($"{direction}"));
        TestGame.Run(0.1f);
    }

    void Press(Key key, GamepadButton button)
    {
        if (device == InputDevice.Keys)
            TestGame.Press(key);
        else
            TestGame.Press(button);
    }
}
