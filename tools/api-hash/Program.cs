/*
 * Writes a code file whose assembly attribute holds one hash over the visible API of the given
 * assemblies.
 */
using Tavoro.ApiHash;

if (args is not [var codeFile, .. { Length: > 0 } assemblies])
{
    Console.Error.WriteLine("usage: Tavoro.ApiHash CODE-FILE ASSEMBLY...");
    return 2;
}

var hash = PublicApi.HashOf(assemblies.Select(File.OpenRead));
File.WriteAllText(codeFile, $"""[assembly: System.Reflection.AssemblyMetadata("BuiltAgainst", "{hash}")]{'\n'}""");
return 0;
