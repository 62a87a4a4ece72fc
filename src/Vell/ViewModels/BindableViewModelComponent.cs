using Dova.Engine;

namespace Vell;

/// <summary>Takes its view model from a variable of another view model, for views of something nested.</summary>
public class BindableViewModelComponent : ViewModelComponent, IViewModelInjector
{
    /// <summary>The type of view model that the variable holds; must be set.</summary>
    [TypeConstraint(typeof(IViewModel), true)] public SerializableType expectedViewModelType = new();

    /// <summary>The variable that holds the view model.</summary>
    public BindingInfo bindingInfo = BindingInfo.Variable<object>();

    VariableBinding<object?> binding = null!;

    public override Type? ExpectedType => expectedViewModelType.Type;

    public Type? InjectionType => ExpectedType;

    public ViewModelComponent Target => this;

    /// <summary>Takes a value of the variable as the view model; anything but a view model or null fails.</summary>
    public void SetData(object? data)
    {
        if (ExpectedType == null)
            Log.Error("Expected Type must be set", this);
        else
            ViewModel = (IViewModel?)data;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        binding = new VariableBinding<object?>(bindingInfo, this);
    }

    protected override void OnEnable()
    {
        binding.Property.Changed += SetData;
        binding.Property.Cleared += OnCleared;
        binding.Bind();
        SetData(binding.Property.Value);
    }

    protected override void OnDisable()
    {
        binding.Property.Changed -= SetData;
        binding.Property.Cleared -= OnCleared;
        binding.Unbind();
        SetData(null);
    }

    void OnCleared() => SetData(null);
}
