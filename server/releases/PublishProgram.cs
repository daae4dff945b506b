/*
 * Checks the arguments, loads the signing key, has Publisher make the release and prints what
 * players need to accept it. The exit code is 0 for success, 1 for a failure that is told in one
 * line, and 2 for wrong usage.
 */
using System.Security.Cryptography;

namespace Tavoro.Server;

using Tavoro.Framework;

/// <summary>The command behind tools/publish.</summary>
static class PublishProgram
{
    const string Usage = "usage: tools/publish --data DIR --key KEY.pem [--from RESOURCES]";

    public static int Run(string[] args)
    {
        // The order is fixed: "--key" before "--data" gets the usage text, as does "--from"
        // without a folder.
        if (args is not ["--data", var data, "--key", var keyFile, .. var rest] || rest is not ([] or ["--from", _]))
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }

        try
        {
            using var key = ReadKey(keyFile);
            var release = new Publisher(new(data), key).Publish(rest is [_, var resources] ? resources : ResourceFiles.Root);
            Console.WriteLine($"Published release {release.Version} of {release.GameVersion} with {release.Files.Count} files.");
            Console.WriteLine($"Players need: {{ \"Updates\": true, \"ModulePublicKey\": \"{Signatures.PublicKeyOf(key)}\" }}");
            // Publisher reads files in parallel, so their failures arrive as an
            // AggregateException.
            return 0;
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or BadImageFormatException
            or UnauthorizedAccessException or AggregateException)
        {
            Console.Error.WriteLine(fault.Message);
            return 1;
        }
    }

    static ECDsa ReadKey(string file)
    {
        var key = ECDsa.Create();
        try
        {
            key.ImportFromPem(File.ReadAllText(file));
            // A PEM file with only a public key imports well too; this trial signature fails on it
            // before anything is published.
            Signatures.Sign([], key);
            return key;
        }
        catch (Exception fault) when (fault is ArgumentException or CryptographicException)
        {
            // The caller never receives this key, so it is disposed here.
            key.Dispose();
            throw new IOException($"{file} holds no private ECDSA key in PEM form.", fault);
        }
    }
}
