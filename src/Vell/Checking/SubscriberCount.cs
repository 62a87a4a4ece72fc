using System.Reflection;

namespace Vell.Checking;

/// <summary>How many subscribers a view model has: the same before a view opens and after it has closed. For tests.</summary>
public static class SubscriberCount
{
    const BindingFlags Fields = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>All subscribers of the observables in the view model's public properties, gates of commands included.</summary>
    public static int Of(IViewModel viewModel) =>
        viewModel.GetType().GetProperties().Where(property => property.GetIndexParameters().Length == 0)
            .Sum(property => OfObservable(property.GetValue(viewModel)));

    static int OfObservable(object? observable)
    {
        var count = 0;
        for (var type = observable?.GetType(); type != null; type = type.BaseType)
            foreach (var field in type.GetFields(Fields))
                if (field.FieldType.IsGenericType && field.FieldType.GetGenericTypeDefinition() == typeof(Subscribers<>))
                    count += ((ISubscribers)field.GetValue(observable)!).Count;
        if (observable?.GetType().GetProperty(nameof(IObservableCommand.CanExecute)) is { } gate)
            count += OfObservable(gate.GetValue(observable));
        return count;
    }
}
