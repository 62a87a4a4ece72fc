using System.Linq.Expressions;
using System.Runtime.CompilerServices;
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;
using Vell.Pooling;

namespace Vell;

/// <summary>
/// Binds the elements of a template to its view model.
/// <code>Icon("trophy", 96).When(race, m => m.Place.Value == 1)</code>
/// </summary>
public static class TypedElements
{
    /// <summary>Gives the element a view model of its own, which its code hands over.</summary>
    public static Element Of<T>(this Element element, out Model<T> model) where T : class, IViewModel
    {
        model = new(element.Object.AddComponent<ViewModelComponent>(component => component.expectedType = typeof(T)));
        return element;
    }

    /// <summary>
    /// The nested view model runs only while this element is there. Not for one that says itself when that is: it would never hear of it.
    /// </summary>
    public static Element Runs<T>(this Element element, Model<T> nested) where T : class, IViewModel => element.With<NestedPlace>(place =>
    {
        place.nested = (BindableViewModelComponent)nested.Component;
        place.nested.place = place;
    });

    /// <summary>The element is there while the flag is true. One without a value counts as false.</summary>
    [OverloadResolutionPriority(1)]
    public static Element When<T>(this Element element, Model<T> model, Expression<Func<T, IReadOnlyObservableVariable<bool>?>> flag)
        where T : class, IViewModel => element.When(model.Get(flag));

    /// <summary>The element is there while the condition holds.</summary>
    public static Element When<T>(this Element element, Model<T> model, Expression<Func<T, bool>> condition) where T : class, IViewModel =>
        element.When(model.Get(condition));

    /// <summary>The element is there while the flag is true, or while it isn't. One without a value counts as false.</summary>
    public static Element When(this Element element, Bound<bool> flag, bool isInverted = false)
    {
        // On the view's own object: one that is switched off hears of nothing.
        flag.Container.Owner.AddComponent<PresenceBinder>(binder =>
        {
            flag.Bind(binder.flag);
            (binder.target, binder.isInverted) = (element.Object, isInverted);
        });
        return element;
    }

    /// <summary>An image shows the sprite of a variable or a formula.</summary>
    public static Element Pictures<T>(this Element element, Model<T> model, Expression<Func<T, IReadOnlyObservableVariable<Sprite?>?>> sprite)
        where T : class, IViewModel => element.With<ImageBinder>(binder => model.Get(sprite).Bind(binder.sourceImage));

    /// <summary>An image or gauge is filled up to the variable, 0 to 1.</summary>
    [OverloadResolutionPriority(1)]
    public static Element Fills<T>(this Element element, Model<T> model, Expression<Func<T, IReadOnlyObservableVariable<float>?>> part)
        where T : class, IViewModel => element.Fills(model.Get(part));

    /// <summary>An image or gauge is filled up to the formula, 0 to 1.</summary>
    public static Element Fills<T>(this Element element, Model<T> model, Expression<Func<T, float>> part) where T : class, IViewModel =>
        element.Fills(model.Get(part));

    /// <summary>An image or gauge is filled up to the value, 0 to 1.</summary>
    public static Element Fills(this Element element, Bound<float> part) => element.With<ImageBinder>(binder => part.Bind(binder.fillAmount));

    /// <summary>A graphic or a text takes the colour.</summary>
    public static Element Tints(this Element element, Bound<Color> color) => element.Sets(color, (Graphic graphic, Color now) => graphic.Color = now);

    /// <summary>A button executes the command, and can be used while that can.</summary>
    public static Element Clicks<T>(this Element element, Model<T> model, Expression<Func<T, IObservableCommand?>> command)
        where T : class, IViewModel => element.With<ButtonBinder>(binder => model.Bind(binder.onClick, Untyped(command)));

    /// <summary>A button calls the view model, for a command that takes a value.</summary>
    public static Element Does<T>(this Element element, Model<T> model, Action<T> call) where T : class, IViewModel =>
        element.With<Button>(button => button.OnClick.Add(model.Component, holder =>
        {
            if (holder.ViewModel is T viewModel)
                call(viewModel);
        }));

    /// <summary>A control can be used while the flag is true.</summary>
    public static Element UsableWhen(this Element element, Bound<bool> flag) =>
        element.With<ButtonBinder>(binder => flag.Bind(binder.interactable));

    /// <summary>Hands each value to the first such component on or in the element.</summary>
    public static Element Sets<TPart, TValue>(this Element element, Bound<TValue> value, Action<TPart, TValue> set) where TPart : Component
    {
        element.Get(out TPart part).Object.AddComponent<ValueBinder<TValue>>(binder =>
        {
            value.Bind(binder.value);
            binder.changed.Add(part, set);
        });
        return element;
    }

    /// <summary>Calls the first such component on or in the element each time the view model raises the event.</summary>
    public static Element Answers<T, TPart>(this Element element, Model<T> model, Expression<Func<T, IObservableEvent?>> raised, Action<TPart> call)
        where T : class, IViewModel where TPart : Component
    {
        element.Get(out TPart part).Object.AddComponent<EngineEventBinder>(binder =>
        {
            model.Bind(binder.eventRaise, Untyped(raised));
            binder.onEventRaise.Add(part, call);
        });
        return element;
    }

    /// <summary>A row, column, grid or scroll view holds an element for each item, after those that it has by now.</summary>
    public static Element Lists<T, TItem>(this Element element, Model<T> model,
        Expression<Func<T, IReadOnlyObservableCollection<TItem>?>> items, Func<Model<TItem>, Element> row)
        where T : class, IViewModel where TItem : class, IViewModel => element.Lists(model, Untyped(items), RowFor(row));

    /// <summary>The same with a row for each type of item; the most derived one that fits is taken.</summary>
    public static Element Lists<T>(this Element element, Model<T> model, Expression<Func<T, object?>> items, params ViewModelComponent[] rows)
        where T : class, IViewModel
    {
        element.Content.AddComponent<CollectionItemViewModelComponentPicker>(picker => picker.templates = [.. rows]);
        element.Content.AddComponent<TemplateCollectionBinder>(binder =>
        {
            model.Bind(binder.collection, items);
            binder.startSiblingIndex = element.Content.Children.Count;
        });
        return element;
    }

    /// <summary>For items that come and go while a race runs: the rows of those that went serve for those that come.</summary>
    /// <param name="ready">Rows of each kind that are made beforehand.</param>
    public static Element Recycles(this Element element, int ready)
    {
        var picker = element.Content.GetComponent<CollectionItemViewModelComponentPicker>()!;
        (picker.pool, picker.ready) = (element.Content.AddComponent<ObjectPool>(), ready);
        return element;
    }

    /// <summary>A row, column or stack holds the row that fits the one view model, or nothing while there is none.</summary>
    public static Element Holds<T>(this Element element, Model<T> model, Expression<Func<T, object?>> item, params ViewModelComponent[] rows)
        where T : class, IViewModel
    {
        element.Content.AddComponent<SpawnTemplateBinder>(binder =>
        {
            model.Any(item).Bind(binder.objectToInstantiate);
            binder.templates = [.. rows];
        });
        return element;
    }

    /// <summary>The template that shows items of a type.</summary>
    public static ViewModelComponent RowFor<TItem>(Func<Model<TItem>, Element> row) where TItem : class, IViewModel => Templates.Build(() =>
    {
        var holder = new Element(typeof(TItem).Name).With<StackLayout>().Of<TItem>(out var model);
        return holder[row(model).Unfitted()];
    }).GetComponent<ViewModelComponent>()!;

    /// <summary>For slots that are pointed at a property of whatever type.</summary>
    public static Expression<Func<T, object?>> Untyped<T, TValue>(Expression<Func<T, TValue>> property) where TValue : class? =>
        Expression.Lambda<Func<T, object?>>(Formula.BodyOf(property), property.Parameters);

    sealed class PresenceBinder : ComponentBinder
    {
        public BindingInfo flag = BindingInfo.Variable<bool>();
        public SceneObject target = null!;
        public bool isInverted;

        VariableBinding<bool> binding = null!;

        protected override void OnCreate()
        {
            base.OnCreate();
            binding = RegisterVariable<bool>(flag).OnChanged(_ => Show()).GetBinding();
        }

        protected override void OnEnable()
        {
            base.OnEnable();
            Show();
        }

        /// <summary>Not at once when the flag is cleared: that also happens for a moment while another view model takes over.</summary>
        protected override void OnLateUpdate()
        {
            if (!binding.Property.HasValue)
                Show();
        }

        void Show() => target.OrNull()?.SetActive(binding.Property.Value != isInverted);
    }

    sealed class ValueBinder<T> : ComponentBinder
    {
        public BindingInfo value = BindingInfo.Variable<T>();
        public SceneEvent<T> changed = new();

        protected override void OnCreate()
        {
            base.OnCreate();
            RegisterVariable<T>(value).OnChanged(changed.Invoke);
        }
    }
}
