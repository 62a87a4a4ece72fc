namespace Vell;

/// <summary>A binder that makes views. Making them is dear, so it may keep them while it is disabled.</summary>
public abstract class ViewSpawningBinder : ComponentBinder
{
    /// <summary>Binds once and keeps the views while the binder is disabled.</summary>
    public bool keepBindingActiveWhileDisabled;

    /// <summary>Registers the slots; they may be bound right afterwards.</summary>
    protected abstract void RegisterBindings();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterBindings();
        if (keepBindingActiveWhileDisabled)
            Bind();
    }

    protected override void OnEnable()
    {
        if (!keepBindingActiveWhileDisabled)
            Bind();
    }

    protected override void OnDisable()
    {
        if (!keepBindingActiveWhileDisabled)
            Unbind();
    }
}
