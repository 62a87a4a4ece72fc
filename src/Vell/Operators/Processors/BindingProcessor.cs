namespace Vell;

/// <summary>A processor whose input is one binding.</summary>
public abstract class BindingProcessor : IBindingProcessor
{
    public IViewModel ViewModel { get; private protected init; } = null!;

    private protected abstract IBinding Input { get; }

    public virtual void Bind() => Input.Bind();

    public virtual void Unbind() => Input.Unbind();
}
