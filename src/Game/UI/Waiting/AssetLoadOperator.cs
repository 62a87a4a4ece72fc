/*
 * Loads the asset behind a bound reference and publishes it through a view model. A subclass
 * watches its reference and calls Load with a blocking and a waiting way to load, or Show when the
 * asset is already at hand. Both paths end in Show, which sets the asset first and IsLoaded after
 * it. The asset reference variant also owns a handle, which it releases before the next load or as
 * its release mode says.
 */
using Dova.Engine.Rendering;
using Dova.Engine.Tasks;
using Dova.ResourcesManagement;
using Vell;

namespace Dova.Common.VellExtensions;

/// <summary>What a load operator shows.</summary>
public sealed class AssetReferenceOperatorViewModel<T>(IReadOnlyObservableVariable<T> asset) : OperatorViewModel
{
    public IReadOnlyObservableVariable<T> Asset => asset;

    /// <summary>False from the start of a load until its asset is shown.</summary>
    public ObservableVariable<bool> IsLoaded { get; } = new();
}

/// <summary>Shows the asset that a bound reference names. Only the newest load counts, whenever an older one ends.</summary>
public abstract class AssetLoadOperator<T> : Operator where T : class
{
    /// <summary>Doesn't hold up the frame.</summary>
    public bool loadAsync;

    readonly ObservableVariable<T?> exposedProperty = new();
    AssetReferenceOperatorViewModel<T?> output = null!;
    /// <summary>
    /// Number of the newest load or show. If loads 1 and 2 overlap and 2 ends first, Show raises
    /// this to 3, so 1 no longer matches and is dropped.
    /// </summary>
    int loads;

    protected sealed override Type GetInjectionType() => typeof(AssetReferenceOperatorViewModel<T>);

    protected override void OnCreate()
    {
        base.OnCreate();
        ViewModel = output = new(exposedProperty);
    }

    protected void Show(T? asset)
    {
        // Counting here too outdates a load still under way, so it can't replace an asset that was
        // shown directly.
        loads++;
        exposedProperty.Value = asset;
        output.IsLoaded.Value = true;
    }

    protected void Load(Func<T?> atOnce, Func<Task<T?>> later)
    {
        // The previous asset stays published until the new one arrives; only this flag tells that
        // it is outdated.
        output.IsLoaded.Value = false;
        if (loadAsync)
            Await(later(), ++loads).Forget(this);
        else
            Show(atOnce());
    }

    async Task Await(Task<T?> load, int number)
    {
        var asset = await load;
        if (number == loads)
            Show(asset);
    }
}

public abstract class ResourceReferenceLoadOperator<T> : AssetLoadOperator<T> where T : class
{
    public BindingInfo resourceReference = BindingInfo.Variable<ResourceReference<T>>();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<ResourceReference<T>?>(resourceReference).OnChanged(reference =>
        {
            reference ??= new();
            Load(reference.Load, reference.LoadAsync);
        });
    }
}

/// <summary>
/// ReleaseManually leaves the release to whoever reads Handle, though a new load still releases the
/// handle before it.
/// </summary>
public enum AssetReferenceHandleReleaseMode : byte { ReleaseOnDisable, ReleaseOnDestroy, ReleaseManually }

/// <summary>Holds the handle of its latest load, until another load begins or the release mode ends it.</summary>
public abstract class AssetReferenceLoadOperator<T> : AssetLoadOperator<T> where T : class
{
    public BindingInfo assetReference = BindingInfo.Variable<AssetReference>();
    public AssetReferenceHandleReleaseMode releaseMode;

    /// <summary>
    /// Null until the first load by key; assets that are shown directly don't set it.
    /// </summary>
    public AssetHandle<T>? Handle { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<AssetReference?>(assetReference).OnChanged(OnReferenceChanged);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (releaseMode == AssetReferenceHandleReleaseMode.ReleaseOnDisable)
            AssetKeyUtilities.Release(Handle);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (releaseMode == AssetReferenceHandleReleaseMode.ReleaseOnDestroy)
            AssetKeyUtilities.Release(Handle);
    }

    void OnReferenceChanged(AssetReference? reference)
    {
        // True for a null reference as well as for one that already carries its asset. Neither
        // needs a load, and an asset of another type than T is shown as null.
        if (reference is not { Asset: null })
        {
            Show(reference?.Asset as T);
            return;
        }
        AssetKeyUtilities.Release(Handle);
        var handle = Handle = new AssetHandle<T>(reference.Key);
        Load(handle.Load, handle.LoadAsync);
    }
}

public sealed class TextureAssetReferenceBinder : AssetReferenceLoadOperator<Texture>;

public sealed class TextureResourceReferenceBinder : ResourceReferenceLoadOperator<Texture>;
