using Dova.CharacterMeta;
using Dova.Common.VellExtensions.Binders;
using Dova.Customization;
using Dova.Engine;
using Vell;

namespace Dova.Offers;

/// <summary>A rider who tries on the clothes of a bundle, and the preview that shows him.</summary>
public sealed class FittingViewModel(CharacterViewModel rider) : ViewModel
{
    /// <summary>The stage is framed for vehicles, which are lower than he is and begin sideways.</summary>
    const float Scale = 0.86f, Heading = 35;

    public ObservableVariable<CharacterViewModel> CurrentCharacter { get; } = new(rider);

    public ObservableVariable<SceneObject?> BodyTemplate { get; } =
        new((rider.Body.Value as CharacterBodyItemConfig)?.LockerRoomBodyResourceReference.Load());

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register() => Templates.Register("Previews/Rider", () =>
    {
        var root = new SceneObject("Fitting");
        var fitting = new Model<FittingViewModel>(root.AddComponent<ViewModelComponent>(own => own.expectedType = typeof(FittingViewModel)));
        new SceneObject("Stand", root) { Transform = { LocalScale = new(Scale), LocalEulerAngles = new(0, Heading, 0) } }
            .AddComponent<InstantiateSceneObjectBinder>(binder => fitting.Bind(binder.sceneObjectBindingInfo, m => m.BodyTemplate));
        return root;
    });
}
