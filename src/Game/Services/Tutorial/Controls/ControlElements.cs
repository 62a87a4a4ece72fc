using Dova.Engine.Interface;

namespace Dova.Tutorial.Controls;

public static class ControlElements
{
    /// <summary>Lets tutorials find the element, by an id such as "MainMenu/LockerRoom". Write it after the element's button.</summary>
    public static Element Control(this Element element, string id = "") => element.Object.GetComponent<Button>() != null
        ? element.With<ButtonControl>(control => control.Id = id)
        : element.With<GenericControl>(control => control.Id = id);
}
