/*
 * Checks which module bytes GameModule.Load accepts and which methods a textual call may reach.
 * The loading tests start from the bytes of the Hotfix assembly that is already in the process,
 * and changing its build ID makes them another build. The call tests wrap this test assembly in a
 * GameModule and aim at the nested Target, whose static Result shows what arrived.
 */
using System.Security.Cryptography;

namespace Tavoro.Tests;

public sealed class GameModuleTests : IDisposable
{
    static readonly Type Entry = typeof(Hotfix.HotfixGameEntry);

    readonly ECDsa key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
    readonly byte[] image = File.ReadAllBytes(Entry.Assembly.Location);

    string PublicKey => Convert.ToBase64String(key.ExportSubjectPublicKeyInfo());

    public void Dispose() => key.Dispose();

    [Fact]
    public void The_build_of_the_program_needs_no_signature_and_is_not_loaded_twice() =>
        Assert.Same(Entry, GameModule.Load(image, null, "").GetClass(Entry.FullName!));

    [Fact]
    public void Another_build_runs_only_with_a_signature_over_its_very_bytes()
    {
        // The module version ID lies in the image as its 16 raw bytes, so raising one of them
        // changes the build and leaves the code intact.
        var buildId = image.AsSpan().IndexOf(Entry.Module.ModuleVersionId.ToByteArray());
        image[buildId]++;
        // Signed after the change, because the signature covers the changed byte too.
        var signature = key.SignData(image, HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence);

        var entry = GameModule.Load(image, signature, PublicKey).GetClass(Entry.FullName!);

        Assert.NotSame(Entry, entry);
        // The second build still shares the host's types; with copies of its own it couldn't talk
        // to the host.
        Assert.Same(typeof(FsmManager), entry.GetProperty(nameof(Hotfix.HotfixGameEntry.Fsm))!.PropertyType);
        Assert.Throws<FrameworkException>(() => GameModule.Load(image, null, PublicKey));
        Assert.Throws<FrameworkException>(() => GameModule.Load(image, signature, ""));
        // One more step on the same byte is enough to void the signature made above.
        image[buildId]++;
        Assert.Throws<FrameworkException>(() => GameModule.Load(image, signature, PublicKey));
    }

    /// <summary>
    /// Values are written as type letter, bar, value and joined by &amp;. What follows a second bar
    /// is dropped, so S|a|b gives a.
    /// </summary>
    [Theory]
    [InlineData("Add", "I|3&I|4", "7")]
    [InlineData("All", "L|5000000000&F|1.5&D|-2.25&B|TRUE&S|a|b", "5000000000 1.5 -2.25 True a")]
    [InlineData("Add", "", null)]
    [InlineData("Add", "I3&I|4", null)]
    [InlineData("Add", "I|x&I|4", null)]
    [InlineData("Add", "X|3&I|4", null)]
    [InlineData("Add", "S|3&I|4", null)]
    [InlineData("Add", "I|3", null)]
    [InlineData("Unmarked", "I|3", null)]
    public void A_call_from_outside_reaches_only_a_marked_method_with_fitting_values(string method, string parameters, string? result)
    {
        var module = new GameModule(GetType().Assembly);
        // The static outlives a case, so a leftover could pass for a result.
        Target.Result = null;

        var failure = Record.Exception(() => OutsideCall.Invoke(module, typeof(Target).FullName!, method, parameters));

        Assert.Equal(result, Target.Result);
        Assert.Equal(result is null, failure != null);
    }

    static class Target
    {
        public static string? Result { get; set; }

        [CallableFromOutside]
        public static void Add(int first, int second) => Result = $"{first + second}";

        [CallableFromOutside]
        public static void All(long big, float single, double precise, bool flag, string text) =>
            Result = $"{big} {single} {precise} {flag} {text}";

        public static void Unmarked(int value) => Result = $"{value}";
    }
}
