/*
 * Measures one change of a number that runs through a chain of bindings: Dashboard.Speed, three
 * Half operators, then the handler that sets shown. CreateView builds the chain once, and Change
 * drives it from the front and reads its end.
 */
using BenchmarkDotNet.Attributes;
using Dova.Engine;
using Vell;

namespace Dova.Benchmarks;

/// <summary>A number on its way from a view model to a view, through three operators.</summary>
[MemoryDiagnoser]
public class OperatorBenchmarks
{
    readonly Dashboard dashboard = new();
    float shown;

    [GlobalSetup]
    public void CreateView()
    {
        App.Reset();
        var view = new SceneObject("View");
        ViewModelComponent source = view.AddComponent<ViewModelComponent>(c => c.ViewModel = dashboard);
        for (var i = 0; i < 3; i++)
        {
            // Keeps the previous link for the lambda, since source is about to become the new
            // operator.
            var input = source;
            source = view.AddComponent<Half>(o => o.fromBinding.To(input, i == 0 ? nameof(Dashboard.Speed) : "Value"));
        }
        ((OperatorVariableViewModel<float>)source.ViewModel!).Value.Changed += value => shown = value;
    }

    [Benchmark]
    public float Change()
    {
        // Flipping the sign makes every call a real change: 8 halved three times is 1, so shown
        // alternates between -1 and 1.
        dashboard.Speed.Value = -dashboard.Speed.Value;
        return shown;
    }

    sealed class Dashboard : ViewModel
    {
        public ObservableVariable<float> Speed { get; } = new(8);
    }

    sealed class Half : ToOperator<float, float>
    {
        protected override float Convert(float value) => value / 2;
    }
}
