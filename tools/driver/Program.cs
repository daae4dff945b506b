using Tavoro.Driver;

var (file, profile) = args switch
{
    [var script] => (script, null),
    ["--profile", var folder, var script] => (script, folder),
    [var script, "--profile", var folder] => (script, folder),
    _ => ((string?)null, (string?)null),
};
if (file != "-" && !File.Exists(file))
{
    if (file != null) Console.Error.WriteLine($"There is no script '{file}'.");
    Console.Error.WriteLine("Usage: tools/drive [--profile DIR] FILE, or - for standard input. One command a line:");
    Console.Error.WriteLine(ScriptPlayer.Commands);
    return 2;
}

var run = new ScriptRun(ScriptLine.ReadAll(file == "-" ? Console.In.ReadToEnd() : File.ReadAllText(file)));
var playedIn = profile is null ? Directory.CreateTempSubdirectory("tavoro-drive-") : Directory.CreateDirectory(profile);
var failure = run.Play(playedIn.FullName);
if (profile is null) playedIn.Delete(recursive: true);

if (failure != null) Console.Error.WriteLine($"Failed: {failure}");
return failure is null ? 0 : 1;
