using Dova.Engine;

namespace Vell;

/// <summary>Takes its view model from a variable of another view model, for views of something nested.</summary>
public class BindableViewModelComponent : ViewModelComponent, IViewModelInjector
{
    /// <summary>The type of view model that the variable holds; must be set.</summary>
    [TypeConstraint(typeof(IViewModel), true)] public SerializableType expectedViewModelType = new();

    /// <summary>The variable that holds the view model.</summary>
    public BindingInfo bindingInfo = BindingInfo.Variable<object>();

    /// <summary>The part of the view that it belongs to, when that comes and goes by itself.</summary>
    public NestedPlace? place;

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
            ViewModel = place is { IsActiveAndEnabled: false } ? null : (IViewModel?)data;
    }

    internal void FollowPlace()
    {
        if (IsActiveAndEnabled)
            SetData(binding.Property.Value);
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

/// <summary>Tells a nested view model, whose component lies on the view's own object, when its part of the view is there.</summary>
public sealed class NestedPlace : Component
{
    public BindableViewModelComponent nested = null!;

    protected override void OnEnable() => nested.FollowPlace();

    protected override void OnDisable() => nested.FollowPlace();
}
