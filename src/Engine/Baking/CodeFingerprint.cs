/*
 * Computes a SHA-256 hash over the instructions that a type or method leads to. Of keeps one
 * result per member, taken from the delivered list if the member's name is there and from a walk
 * otherwise. A walk works through a queue: Read hashes a method's instructions, Add puts names or
 * visit numbers in place of the metadata tokens, and Visit queues methods met for the first time.
 * Deliver writes the results gathered so far in the form that ReadDelivered takes in at a later
 * start.
 */
using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;
using System.Security.Cryptography;
using System.Text;

namespace Dova.Engine.Baking;

/// <summary>
/// A hash over the code of a type or method and all of our own code that it can reach, so that nobody has to count up a version by hand.
/// Code is compared by its instructions: moving a method or changing its neighbours leaves the hash as it is.
/// </summary>
sealed class CodeFingerprint
{
    const BindingFlags Declared = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;

    const string ListName = "code";
    /// <summary>
    /// Counted in hex digits, not bytes: a SHA-256 hash has 32 bytes. In a line of the list the
    /// name begins right after them, without a separator.
    /// </summary>
    const int HashLength = 64;

    /// <summary>
    /// GetOrAdd may call its factory twice when threads race, but all get the same Lazy, so a
    /// member is walked only once.
    /// </summary>
    static readonly ConcurrentDictionary<MemberInfo, Lazy<byte[]>> known = [];

    /// <summary>A program that came with its art came with these too, and needn't read its own code.</summary>
    static readonly Lazy<Dictionary<string, byte[]>> delivered = new(ReadDelivered);

    static readonly ConcurrentDictionary<Assembly, bool> ours = [];
    static readonly OperandType[] operands = Operands();

    /// <summary>
    /// An instance is good for one walk: the hash is reset at its end, but the visit numbers and
    /// the created types are not.
    /// </summary>
    readonly IncrementalHash hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
    readonly Dictionary<MethodBase, int> seen = [];
    readonly HashSet<Type> created = [];
    readonly Queue<MethodBase> open = [];

    /// <summary>
    /// A delivered hash is taken as it is, without a look at the code, so the list has to come from
    /// the same build of the program.
    /// </summary>
    public static byte[] Of(MemberInfo typeOrMethod) => known.GetOrAdd(typeOrMethod, static start =>
        new(() => delivered.Value.GetValueOrDefault(NameOf(start)) ?? new CodeFingerprint().Walk(start))).Value;

    /// <summary>Writes all that were asked for into a folder of delivered art.</summary>
    public static void Deliver(string folder) => File.WriteAllLines(Path.Combine(folder, ListName),
        known.Select(code => $"{Convert.ToHexString(code.Value.Value)}{NameOf(code.Key)}").Order(StringComparer.Ordinal));

    static Dictionary<string, byte[]> ReadDelivered()
    {
        var list = Path.Combine(BakedArt.DeliveredFolder, ListName);
        try
        {
            // A missing list is normal and gives no warning. A line that is too short, a bad hex
            // digit or a name that occurs twice throws, and then the whole list is dropped and
            // hashes are computed by walking.
            return !File.Exists(list) ? [] : File.ReadLines(list).ToDictionary(line => line[HashLength..], line => Convert.FromHexString(line[..HashLength]));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException or ArgumentException)
        {
            Log.Warning($"{list} is damaged; the start takes longer.");
            return [];
        }
    }

    /// <summary>
    /// The key in the delivered list, so Deliver and Of must build it alike. A method's text
    /// includes its parameter types, which keeps overloads apart; a type that isn't nested has no
    /// declaring type, and its key starts with the space.
    /// </summary>
    static string NameOf(MemberInfo member) => $"{member.DeclaringType} {member}";

    byte[] Walk(MemberInfo start)
    {
        if (start is Type type)
            Create(type);
        else
            Visit((MethodBase)start);
        // Abstract and extern methods have no body and add nothing here. What implements them
        // comes in through Create.
        while (open.TryDequeue(out var method))
            if (method.GetMethodBody()?.GetILAsByteArray() is { } code)
                Read(method, code);
        return hash.GetHashAndReset();
    }

    void Read(MethodBase method, byte[] code)
    {
        // Tokens in generic code may refer to type parameters, and ResolveMember needs these
        // arguments to resolve them.
        var typeArguments = method.DeclaringType!.IsGenericType ? method.DeclaringType.GetGenericArguments() : null;
        var methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        // Start of the bytes that aren't hashed yet. They are hashed in runs up to each token,
        // which is left out because its value shifts when other members are added or removed.
        var plainFrom = 0;
        for (var i = 0; i < code.Length;)
        {
            int opcode = code[i++];
            // 0xFE introduces an opcode of two bytes; those have the upper half of the table. FE
            // 01 becomes 257.
            if (opcode == 0xFE)
                opcode = 256 + code[i++];
            switch (operands[opcode])
            {
                case OperandType.InlineNone:
                    break;
                case OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar:
                    i++;
                    break;
                case OperandType.InlineVar:
                    i += 2;
                    break;
                case OperandType.InlineI8 or OperandType.InlineR:
                    i += 8;
                    break;
                case OperandType.InlineSwitch:
                    // A count and then that many jump offsets of four bytes each: three targets
                    // make 4 + 4 * 3 = 16 bytes.
                    i += 4 + 4 * BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(i));
                    break;
                case OperandType.InlineString:
                    hash.AppendData(code.AsSpan(plainFrom..i));
                    Add(method.Module.ResolveString(BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(i))));
                    plainFrom = i += 4;
                    break;
                case OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok:
                    hash.AppendData(code.AsSpan(plainFrom..i));
                    Add(method.Module.ResolveMember(BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(i)), typeArguments,
                        methodArguments)!);
                    plainFrom = i += 4;
                    break;
                default:
                    // The remaining kinds, such as long branches, int and float constants, have
                    // four bytes, which stay in the plain run.
                    i += 4;
                    break;
            }
        }
        hash.AppendData(code.AsSpan(plainFrom));
    }

    void Add(MemberInfo member)
    {
        switch (member)
        {
            case MethodBase method when IsOurs(method.DeclaringType):
                // The number stands for the method, so its name doesn't matter. If the start calls
                // B, C and B again, and nothing was queued before, the texts are 1, 2 and 1.
                Add(Visit(method).ToString());
                if (method.IsConstructor)
                    Create(method.DeclaringType!);
                break;
            case FieldInfo field when IsOurs(field.DeclaringType):
                // Data fields are named by a hash of their data, lambdas by their place in the class, which doesn't matter.
                Add(field.Name.StartsWith("<>9__", StringComparison.Ordinal) ? "" : field.Name);
                // The field's value may be set in the static constructor, so a change there has to
                // change the hash as well.
                if (field.IsStatic && field.DeclaringType!.TypeInitializer is { } initializer)
                    Visit(initializer);
                break;
            case Type type:
                Add(type.Name);
                break;
            default:
                // Code of others is known by its signature only and isn't walked.
                Add($"{member.DeclaringType}.{member}");
                break;
        }
    }

    /// <summary>Whatever is created may be called through a base class or an interface.</summary>
    void Create(Type type)
    {
        // Stops at a type that was met before, as its base types were handled then. Reflection
        // promises no order of methods, and the order decides the visit numbers, hence the
        // sorting. Overrides of object's own methods, such as ToString, aren't followed from here.
        for (var t = type; t != null && IsOurs(t) && created.Add(t); t = t.BaseType)
            foreach (var method in t.GetMethods(Declared).OrderBy(method => method.MetadataToken))
                if (method.IsVirtual && method.GetBaseDefinition().DeclaringType != typeof(object))
                    Visit(method);
    }

    int Visit(MethodBase method)
    {
        if (seen.TryGetValue(method, out var number))
            return number;
        open.Enqueue(method);
        // The count is taken before the entry is added, so numbers start at 0. A method is queued
        // only on its first visit, which lets recursion end.
        return seen[method] = seen.Count;
    }

    void Add(string text)
    {
        hash.AppendData(Encoding.UTF8.GetBytes(text));
        // The zero byte ends the text; without it "ab", "c" and "a", "bc" would hash alike.
        hash.AppendData([0]);
    }

    static bool IsOurs(Type? type) => type != null && ours.GetOrAdd(type.Assembly, OwnAssemblies.Contains);

    static OperandType[] Operands()
    {
        var table = new OperandType[512];
        foreach (var field in typeof(OpCodes).GetFields(BindingFlags.Static | BindingFlags.Public))
        {
            var opcode = (OpCode)field.GetValue(null)!;
            // The value of a two-byte opcode holds the 0xFE prefix too, so only its low byte is
            // used, as in Read.
            table[opcode.Size == 1 ? opcode.Value & 255 : 256 + (opcode.Value & 255)] = opcode.OperandType;
        }
        return table;
    }
}
