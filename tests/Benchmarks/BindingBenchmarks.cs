using BenchmarkDotNet.Attributes;
using Dova.Engine;
using Vell;

namespace Dova.Benchmarks;

/// <summary>What a view model pays for each value it shows. To hold: a bound float under 100 ns and 0 bytes.</summary>
[MemoryDiagnoser]
public class BindingBenchmarks
{
    readonly GaugeViewModel gauge = new();
    float speed;
    float shown;

    [GlobalSetup]
    public void Bind()
    {
        App.Reset();
        var container = new SceneObject("Gauge").AddComponent<ViewModelComponent>(c => c.ViewModel = gauge);
        var info = BindingInfo.Variable<float>();
        info.To(container, nameof(GaugeViewModel.Speed));
        var binding = new VariableBinding<float>(info, container);
        binding.Property.Changed += value => shown = value;
        binding.Bind();
    }

    [Benchmark]
    public float SetBoundFloat()
    {
        gauge.Speed.Value = speed = 1 - speed;
        return shown;
    }

    sealed class GaugeViewModel : ViewModel
    {
        public ObservableVariable<float> Speed { get; } = new();
    }
}
