using Dova.Engine;
using Dova.Engine.Interface;

namespace Vell;

/// <summary>
/// Binds the elements of a template to properties of a view model.
/// <code>Text("0", style).Shows(model, nameof(RaceScreenViewModel.Place))</code>
/// </summary>
public static class BoundElements
{
    /// <summary>Gives the element a view model of its own, which its code hands over: an item of a list.</summary>
    public static Element Of<T>(this Element element, out ViewModelComponent model) where T : IViewModel
    {
        model = element.Object.AddComponent<ViewModelComponent>(component => component.expectedType = typeof(T));
        return element;
    }

    /// <summary>The element shows a view model that a property of the outer one holds.</summary>
    public static Element Of<T>(this Element element, ViewModelComponent outer, string property, out ViewModelComponent model)
        where T : class, IViewModel
    {
        model = element.Object.AddComponent<BindableViewModelComponent>(component =>
        {
            component.expectedViewModelType = typeof(T);
            component.bindingInfo = BindingInfo.Variable<T>();
            component.bindingInfo.To(outer, property);
        });
        return element;
    }

    /// <summary>A text shows the property in its own words.</summary>
    public static Element Shows(this Element element, ViewModelComponent model, string property) =>
        element.With<TextBinder>(binder => binder.text.To(model, property));

    /// <summary>An image shows the property's sprite.</summary>
    public static Element Pictures(this Element element, ViewModelComponent model, string property) =>
        element.With<ImageBinder>(binder => binder.sourceImage.To(model, property));

    /// <summary>An image or gauge is filled up to the property, 0 to 1.</summary>
    public static Element Fills(this Element element, ViewModelComponent model, string property) =>
        element.With<ImageBinder>(binder => binder.fillAmount.To(model, property));

    /// <summary>A button executes the property's command.</summary>
    public static Element Clicks(this Element element, ViewModelComponent model, string property) =>
        element.With<ButtonBinder>(binder => binder.onClick.To(model, property));

    /// <summary>The element is there while the flag is true.</summary>
    public static Element When(this Element element, ViewModelComponent model, string property, bool isInverted = false)
    {
        // On the view's own object: one that is switched off hears of nothing.
        model.Owner.AddComponent<ActivateSceneObjectBinder>(binder =>
        {
            binder.setActive.To(model, property);
            binder.targets.Add(new ActivateSceneObjectData(element.Object, isInverted));
        });
        return element;
    }
}
