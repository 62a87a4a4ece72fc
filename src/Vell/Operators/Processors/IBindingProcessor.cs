namespace Vell;

/// <summary>
/// The working part of an operator with one input: owns the input's binding and the output, which stays the same object for good.
/// </summary>
public interface IBindingProcessor
{
    /// <summary>The output, for views to bind to.</summary>
    IViewModel ViewModel { get; }

    /// <summary>Connects the input; whatever counts or accumulates begins anew.</summary>
    void Bind();

    /// <summary>Disconnects the input.</summary>
    void Unbind();
}

/// <summary>A processor that needs time: its operator updates it once a frame while enabled.</summary>
public interface IUpdatableBindingProcessor : IBindingProcessor
{
    /// <summary>Lets pass what is due.</summary>
    void Update();
}
