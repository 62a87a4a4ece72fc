using System.Runtime.CompilerServices;
using JitterBody = Jitter2.Dynamics.RigidBody;
using Jitter2.Dynamics;
using Jitter2.Dynamics.Constraints;

namespace Dova.Engine.Physics;

/// <summary>
/// Lends the library the tables in which a body keeps its neighbours. A rider who is thrown off is eleven bodies, and each would begin
/// with empty ones that grow in that very frame.
/// </summary>
sealed class LimbTables
{
    /// <summary>For three riders at once.</summary>
    const int Ready = 33;

    const int UsualContacts = 4, MostJoints = 12;

    static readonly Stack<LimbTables> Spare = new(Enumerable.Range(0, Ready).Select(_ => new LimbTables()));

    readonly HashSet<Arbiter> contacts = new(UsualContacts);
    readonly HashSet<Constraint> constraints = new(MostJoints);
    readonly List<JitterBody> connections = new(MostJoints);

    /// <summary>None when the library is of a version that keeps them elsewhere.</summary>
    public static LimbTables? Lend(JitterBody body)
    {
        try
        {
            if (!Spare.TryPop(out var tables))
                tables = new();
            (ContactsOf(body), ConstraintsOf(body), ConnectionsOf(body)) = (tables.contacts, tables.constraints, tables.connections);
            return tables;
        }
        catch (MissingFieldException e)
        {
            PackageInsides.TellMissing($"table for limbs ({e.Message})", "a wreck takes longer");
            return null;
        }
    }

    /// <summary>The body has left the world.</summary>
    public void TakeBack()
    {
        // Emptied one by one they would be filled in another order, and a race that is played again would go otherwise.
        contacts.Clear();
        constraints.Clear();
        connections.Clear();
        Spare.Push(this);
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "InternalContacts")]
    static extern ref HashSet<Arbiter> ContactsOf(JitterBody body);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "InternalConstraints")]
    static extern ref HashSet<Constraint> ConstraintsOf(JitterBody body);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "InternalConnections")]
    static extern ref List<JitterBody> ConnectionsOf(JitterBody body);
}
