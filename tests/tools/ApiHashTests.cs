/*
 * Tests PublicApi.HashOf from two sides. The theory emits tiny assemblies in memory, each with a
 * single class, and compares their hashes with that of one fixed baseline, so that each row shows
 * whether one changed trait counts. The fact hashes the assemblies that hold three known types and
 * expects GameModule.ProgramApi.
 */
using System.Reflection;
using System.Reflection.Emit;
using Tavoro.ApiHash;

namespace Tavoro.Tests;

public sealed class ApiHashTests
{
    /// <summary>
    /// The first row is the baseline built a second time, so it fails if the hash takes in the
    /// build id.
    /// </summary>
    [Theory]
    [InlineData("Run", 7, "Hidden", 1, false)]
    [InlineData("Run", 7, "Hidden", 9, false)]
    [InlineData("Run", 7, "Buried", 1, false)]
    [InlineData("Run", 8, "Hidden", 1, true)]
    [InlineData("Walk", 7, "Hidden", 1, true)]
    public void The_hash_changes_with_public_members_and_constants_only(string method, int limit, string hidden, int length, bool changes) =>
        Assert.Equal(changes, HashOf(method, limit, hidden, length) != HashOf("Run", 7, "Hidden", 1));

    [Fact]
    public void The_module_names_the_engine_the_framework_and_the_host_that_run_it()
    {
        Type[] rooms = [typeof(Stage), typeof(FsmManager), typeof(GameHost)];

        Assert.Equal(PublicApi.HashOf(rooms.Select(room => File.OpenRead(room.Assembly.Location))), GameModule.ProgramApi);
    }

    /// <summary>The hash of an assembly with one class, whose build id is new each time.</summary>
    static string HashOf(string method, int limit, string hidden, int length)
    {
        // A compiler copies a literal's value into the code that uses it, so a new limit matters
        // to callers although the field's signature stays the same.
        const FieldAttributes Constant = FieldAttributes.Public | FieldAttributes.Static | FieldAttributes.Literal;
        var assembly = new PersistedAssemblyBuilder(new AssemblyName("Room"), typeof(object).Assembly);
        var type = assembly.DefineDynamicModule("Room").DefineType("Door", TypeAttributes.Public);
        type.DefineField("Limit", typeof(int), Constant).SetConstant(limit);
        Define(method, MethodAttributes.Public);
        Define(hidden, MethodAttributes.Private);
        type.CreateType();
        var image = new MemoryStream();
        assembly.Save(image);
        // Save leaves the stream at its end, where a reader would find nothing.
        image.Position = 0;
        return PublicApi.HashOf([image]);

        void Define(string name, MethodAttributes access)
        {
            var code = type.DefineMethod(name, access, typeof(void), [typeof(string)]).GetILGenerator();
            // A length of 1 gives a lone return, and 9 puts eight empty instructions before it:
            // another body under the same signature.
            for (var i = 1; i < length; i++) code.Emit(OpCodes.Nop);
            code.Emit(OpCodes.Ret);
        }
    }
}
