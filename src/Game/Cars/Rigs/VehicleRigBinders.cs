using Dova.Engine;
using Dova.ResourcesManagement;
using Vell;

namespace Dova.Core.Cars;

/// <summary>Gives the view on its object a rig for each vehicle of the car's view model.</summary>
public sealed class VehicleRigViewBinder : ComponentBinder
{
    public BindingInfo rigs = BindingInfo.Collection<VehicleRigViewModel>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var view = GetComponent<VehicleRigView>()!;
        RegisterCollection<VehicleRigViewModel>(rigs)
            .OnReset(Reset)
            .OnItemAdded((_, added) => Add(added))
            .OnItemRemoved((_, removed) => view.Unbind(removed))
            .OnItemReplaced((_, _, replacement) => view.Bind(replacement));

        // A level is switched off for each visit to the garage: its riders needn't be built and dressed again for that.
        void Reset()
        {
            if (IsActiveAndEnabled)
                view.DestroyAll();
        }

        void Add(VehicleRigViewModel added)
        {
            if (view.Rigs.Values.All(rig => rig.ViewModel != added))
                view.Bind(added);
        }
    }
}

/// <summary>Seats the rider that the rig's view model names.</summary>
public sealed class VehicleRigCharacterViewBinder : ComponentBinder
{
    public string characterInstanceName = "Character";
    public VehicleRig? vehicleRig;
    public BindingInfo character = BindingInfo.Variable<ResourceReference<SceneObject>>();

    SceneObject? seatedTemplate;
    bool hasSeated;

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<ResourceReference<SceneObject>?>(character).OnChanged(Seat);
    }

    void Seat(ResourceReference<SceneObject>? reference)
    {
        var template = reference?.Load();
        // The binding tells its value again whenever the rig is switched on, which is in the middle of a race.
        if (vehicleRig == null || (hasSeated && template == seatedTemplate))
            return;
        (seatedTemplate, hasSeated) = (template, true);
        var rider = template == null ? null : Templates.Instantiate(template, vehicleRig.CharacterSocket.Owner);
        rider?.Name = characterInstanceName;
        vehicleRig.BindCharacter(rider);
    }
}
