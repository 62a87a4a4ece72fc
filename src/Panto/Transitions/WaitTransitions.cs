using Dova.Engine;
using Dova.Engine.Tasks;
using Vell;

namespace Panto;

/// <summary>Lasts a fixed or bound number of real seconds.</summary>
public sealed class WaitTransition : ComponentTransition
{
    /// <summary>Seconds; read anew in every frame.</summary>
    public ConstantBindingInfo<float> time = new();
    VariableBinding<float>? timeBinding;

    protected override void OnDisable()
    {
        base.OnDisable();
        timeBinding?.Unbind();
    }

    protected override void PrepareInternal(Transform target)
    {
        timeBinding ??= new VariableBinding<float>(time, this);
        timeBinding.Bind();
    }

    protected override async Task AnimateInternal(Transform target)
    {
        var start = Time.RealNow;
        await Wait.Until(() => Time.RealNow - start >= timeBinding!.GetValueOrDefault(0));
    }

    protected override void CleanupInternal(Transform target) => timeBinding?.Unbind();
}

/// <summary>Lasts until a flag of a view model is true.</summary>
public sealed class WaitForTrueTransition : ComponentTransition
{
    /// <summary>The flag; without a value it counts as false.</summary>
    public BindingInfo valueToCheck = BindingInfo.Variable<bool>();
    VariableBinding<bool> valueToCheckBinding = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        valueToCheckBinding = RegisterVariable<bool>(valueToCheck).GetBinding();
    }

    protected override async Task AnimateInternal(Transform target) =>
        await Wait.Until(() => valueToCheckBinding.GetValueOrDefault(false) || !this.IsAlive());
}
