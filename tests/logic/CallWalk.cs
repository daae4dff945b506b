/*
 * Finds out by reflection which methods can be reached from others. WaysTo searches breadth first
 * from the starts; for each method, MethodsRunBy turns the members found by MembersUsedBy into the
 * next methods, and Overrides adds what may run in place of a virtual or interface method. Methods
 * are reduced by Definition to their open generic form, so that they compare equal whatever their
 * type arguments. The search goes by what could be called, so it may report a chain that no run
 * ever takes.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Tavoro.Tests;

/// <summary>What our assemblies' methods use, read from their byte code.</summary>
static class CallWalk
{
    public const BindingFlags Declared =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    /// <summary>
    /// One type names each assembly to walk. Members of other assemblies are dropped, so a chain
    /// that passes through a library is followed only where our code itself names the method, as it
    /// does for a lambda.
    /// </summary>
    static readonly Assembly[] Walked =
        [typeof(GameHost).Assembly, typeof(Hotfix.HotfixGameEntry).Assembly, typeof(Server.GameServer).Assembly];

    /// <summary>
    /// Two-byte codes have negative keys, as their first byte is 0xFE: FE 01 becomes the short
    /// -511.
    /// </summary>
    static readonly Dictionary<short, OpCode> OpCodesByValue =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    /// <summary>The chains of calls that lead from some methods to a meant one, each as a line.</summary>
    public static List<string> WaysTo(Func<MethodBase, bool> isMeant, IEnumerable<MethodBase> starts)
    {
        // `known` holds each method ever queued, the starts included, so that recursion comes to
        // an end and a method is walked once, along the first way found.
        var (ways, known, overrides) = (new List<string>(), starts.ToHashSet(), Overrides());
        var open = new Queue<(MethodBase Method, string Way)>(known.Select(start => (start, Describe(start))));
        while (open.TryDequeue(out var caller))
        {
            // A lookup gives an empty sequence for a method that nothing overrides, so no check is
            // needed.
            foreach (var called in MethodsRunBy(caller.Method).SelectMany(method => overrides[method].Append(method)))
            {
                var way = $"{caller.Way} > {Describe(called)}";
                // A meant method is neither remembered nor walked further, so each caller that
                // reaches it adds a line of its own.
                if (isMeant(called)) ways.Add(way);
                else if (known.Add(called)) open.Enqueue((called, way));
            }
        }

        return ways;

        static string Describe(MethodBase method) => $"{method.DeclaringType!.Name}.{method.Name}";
    }

    /// <summary>The members that a method names, and the types as which it takes something.</summary>
    public static IEnumerable<MemberInfo> MembersUsedBy(MethodBase method)
    {
        // Abstract and external methods have no body and so use nothing.
        var il = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        // GetGenericArguments throws on a constructor, so only generic methods are asked.
        var ownArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var at = 0; at < il.Length;)
        {
            // The byte 0xFE opens a two-byte code; any other byte is a whole code. `at` must stand
            // on the start of an instruction here, so one wrong operand size below would garble
            // all that follows.
            var code = OpCodesByValue[il[at] == OpCodes.Prefix1.Value ? (short)(il[at] << 8 | il[at + 1]) : il[at]];
            at += code.Size;
            if (code.OperandType is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineType or OperandType.InlineTok)
                yield return method.Module.ResolveMember(Number(at), method.DeclaringType!.GetGenericArguments(), ownArguments)!;

            // Steps over the operand. A switch has a count and then that many four-byte targets,
            // so three branches take 4 + 4 * 3 = 16 bytes. Tokens, ordinary branches, and 32-bit
            // numbers fall under the last case.
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * Number(at),
                _ => 4,
            };
        }

        int Number(int at) => BitConverter.ToInt32(il, at);
    }

    /// <summary>The methods of ours that run when this one does: those that it names, and those that the runtime adds.</summary>
    static IEnumerable<MethodBase> MethodsRunBy(MethodBase method)
    {
        var used = MembersUsedBy(method).Where(member => member is not Type && Walked.Contains(member.Module.Assembly)).ToList();
        // Touching a type's member may run its static constructor, which no instruction names.
        var initializers = used.Select(member => member.DeclaringType!.TypeInitializer).OfType<MethodBase>();
        // The body of an async method or an iterator lives in the methods of its state machine;
        // the method itself only sets that up.
        var steps = method.GetCustomAttribute<StateMachineAttribute>()?.StateMachineType.GetMethods(Declared) ?? [];
        return used.OfType<MethodBase>().Concat(initializers).Concat(steps).Select(Definition);
    }

    /// <summary>What may run in place of a virtual method or one of an interface.</summary>
    static ILookup<MethodBase, MethodBase> Overrides()
    {
        var classes = Walked.SelectMany(assembly => assembly.GetTypes()).Where(type => !type.IsInterface).ToList();
        // GetBaseDefinition goes back to the first declaration, so an override of an override is
        // filed under that one too. A method that overrides nothing returns itself and is left
        // out.
        var overriding = from type in classes
                         from method in type.GetMethods(Declared)
                         where method.GetBaseDefinition() != method
                         select (method.GetBaseDefinition(), method);
        // An interface map holds two arrays in step: the target at an index implements the
        // interface method at the same index.
        var implementing = from type in classes
                           from contract in type.GetInterfaces()
                           where Walked.Contains(contract.Assembly)
                           let map = type.GetInterfaceMap(contract)
                           from pair in map.InterfaceMethods.Zip(map.TargetMethods)
                           select pair;
        return overriding.Concat(implementing).ToLookup(pair => Definition(pair.Item1), pair => Definition(pair.Item2));
    }

    /// <summary>
    /// Resolving the token without type arguments gives the open definition, so the same method of
    /// two constructed types becomes one key.
    /// </summary>
    static MethodBase Definition(MethodBase method) => method.Module.ResolveMethod(method.MetadataToken)!;
}
