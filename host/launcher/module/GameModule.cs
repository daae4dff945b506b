using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Runtime.Loader;

namespace Tavoro;

/// <summary>The loaded game-logic assembly, whose classes the host knows only by name.</summary>
public sealed class GameModule
{
    /// <summary>The name of the assembly, which is also the namespace of its classes.</summary>
    public const string Name = "Tavoro.Hotfix";

    /// <summary>Where the module and its signature lie among the resources.</summary>
    public static readonly string Asset = AssetUtility.GetHotfixDLLAsset($"{Name}.dll"),
        SignatureAsset = AssetUtility.GetHotfixDLLAsset($"{Name}.dll.sig");

    /// <summary>The entry in which the build of a module keeps the hash of the program's public members.</summary>
    const string ApiKey = "BuiltAgainst";

    const BindingFlags PublicStatic = BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy;

    readonly Assembly assembly;

    internal GameModule(Assembly assembly) => this.assembly = assembly;

    /// <summary>The hash of what this program's host, framework and engine offer a module.</summary>
    public static string ProgramApi => OwnBuild() is { } own ? ApiOf(own) : "";

    internal IEnumerable<Type> Classes => assembly.GetTypes();

    /// <summary>
    /// The module that <paramref name="image"/> holds. For the build that came with the program the program's own copy is used,
    /// so that there is one set of singletons and a forged build id gains nothing. Any other build must be signed.
    /// </summary>
    /// <param name="image">The bytes of the assembly.</param>
    /// <param name="signature">ECDSA over their SHA-256 hash, in DER form; null when the module came without.</param>
    /// <param name="publicKey">The signer's key, as Base64 of its SubjectPublicKeyInfo.</param>
    public static GameModule Load(byte[] image, byte[]? signature, string publicKey)
    {
        if (OwnBuild() is { } own && own.ManifestModule.ModuleVersionId == BuildIdOf(image)) return new GameModule(own);
        if (!Signatures.IsValid(image, signature, publicKey))
            throw new FrameworkException($"{Name}.dll was not built with this program and has no valid signature.");

        // A context of its own: the default one may hold the program's build, for the local server. The host is shared with it.
        return new GameModule(new AssemblyLoadContext(Name).LoadFromStream(new MemoryStream(image)));
    }

    /// <summary>The hash of the members that a module was built against. None of its code runs.</summary>
    /// <exception cref="InvalidDataException">It doesn't say.</exception>
    public static string ApiOf(byte[] image)
    {
        var reader = new AssemblyLoadContext(null, isCollectible: true);
        try { return ApiOf(reader.LoadFromStream(new MemoryStream(image))); }
        finally { reader.Unload(); }
    }

    public Type GetClass(string fullName) =>
        assembly.GetType(fullName) ?? throw new FrameworkException($"{Name}.dll has no class '{fullName}'.");

    /// <summary>A new object of the class with that short name. A constructor that takes a node gets <paramref name="node"/>.</summary>
    public T Create<T>(string shortName, Node? node = null) where T : class
    {
        var type = GetClass($"{Name}.{shortName}");
        if (!type.IsAssignableTo(typeof(T))) throw new FrameworkException($"'{type.FullName}' is no {typeof(T).Name}.");
        return type.GetConstructor([typeof(Node)]) is { } binding
            ? (T)binding.Invoke(BindingFlags.DoNotWrapExceptions, null, [node], null)
            : (T)Activator.CreateInstance(type, nonPublic: true)!;
    }

    /// <summary>A public static method as a delegate, which costs no more to call than any other.</summary>
    public TDelegate Bind<TDelegate>(string shortClassName, string methodName) where TDelegate : Delegate
    {
        var parameterCount = typeof(TDelegate).GetMethod(nameof(Action.Invoke))!.GetParameters().Length;
        return GetMethod($"{Name}.{shortClassName}", methodName, parameterCount).CreateDelegate<TDelegate>();
    }

    internal MethodInfo GetMethod(string className, string methodName, int parameterCount) =>
        GetClass(className).GetMethods(PublicStatic).FirstOrDefault(m => m.Name == methodName && m.GetParameters().Length == parameterCount)
        ?? throw new FrameworkException($"'{className}' has no static method '{methodName}' with {parameterCount} parameters.");

    static string ApiOf(Assembly module) =>
        module.GetCustomAttributes<AssemblyMetadataAttribute>().FirstOrDefault(entry => entry.Key == ApiKey)?.Value
        ?? throw new InvalidDataException($"{module.GetName().Name}.dll does not say what it was built against.");

    static Assembly? OwnBuild()
    {
        try { return Assembly.Load(Name); }
        catch (FileNotFoundException) { return null; }
    }

    static Guid BuildIdOf(byte[] image)
    {
        using var file = new PEReader(new MemoryStream(image));
        var metadata = file.GetMetadataReader();
        return metadata.GetGuid(metadata.GetModuleDefinition().Mvid);
    }
}
