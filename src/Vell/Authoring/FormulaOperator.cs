using Dova.Engine;

namespace Vell;

/// <summary>Shows what a formula gives for the view model of a component. Without a view model that is the default.</summary>
sealed class FormulaOperator<T> : VariableOperator<T>, ICompiledAhead
{
    public ViewModelComponent source = null!;
    public Formula formula = null!;

    (object? Observable, Action? Release)[] followed = [];

    public void CompileAhead() => formula.CompileAhead();

    protected override void OnEnable()
    {
        base.OnEnable();
        source.ViewModelChanged += OnSourceChanged;
        Refresh();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        source.ViewModelChanged -= OnSourceChanged;
        Follow(null);
    }

    void OnSourceChanged(IViewModelProvider<IViewModel> provider, IViewModel? last, IViewModel? current) => Refresh();

    void Refresh()
    {
        if (!IsActiveAndEnabled)
            return;
        var viewModel = source.ViewModel;
        Follow(viewModel);
        exposedVariable.Value = viewModel != null && formula.Evaluate(viewModel) is T value ? value : default!;
    }

    /// <summary>A change of one observable may put others in the place of those behind it.</summary>
    void Follow(IViewModel? viewModel)
    {
        if (viewModel != null && followed.Length == 0)
            followed = new (object?, Action?)[formula.Inputs.Count];
        for (var i = 0; i < followed.Length; i++)
        {
            var input = formula.Inputs[i];
            var observable = viewModel == null ? null : input.Find(viewModel);
            if (observable == followed[i].Observable)
                continue;
            followed[i].Release?.Invoke();
            followed[i] = (observable, observable == null ? null : input.Subscribe(observable, Refresh));
        }
    }
}
