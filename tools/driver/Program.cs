/*
 * Plays one script, from a file or standard input, and reports how it went. Options are cut out of
 * the arguments first, so exactly one word may remain. The exit code is 0 for success, 1 for a
 * failed script and 2 for wrong usage.
 */
using Tavoro.Driver;

var words = args.ToList();
var (profile, player) = (TakeOption("--profile"), TakeOption("--player"));
var file = words is [var only] ? only : null;
if (file != "-" && !File.Exists(file))
{
    if (file != null) Console.Error.WriteLine($"There is no script '{file}'.");
    Console.Error.WriteLine("Usage: tools/drive [--profile DIR] [--player NAME] FILE, or - for standard input. One command a line:");
    Console.Error.WriteLine(ScriptPlayer.Commands);
    return 2;
}

var run = new ScriptRun(ScriptLine.ReadAll(file == "-" ? Console.In.ReadToEnd() : File.ReadAllText(file)), player);
var playedIn = profile is null ? Directory.CreateTempSubdirectory("tavoro-drive-") : Directory.CreateDirectory(profile);
var failure = run.Play(playedIn.FullName);
// Only the temporary folder goes; a profile that was named stays.
if (profile is null) playedIn.Delete(recursive: true);

if (failure != null) Console.Error.WriteLine($"Failed: {failure}");
return failure is null ? 0 : 1;

string? TakeOption(string name)
{
    var at = words.IndexOf(name);
    if (at < 0 || at == words.Count - 1) return null;

    var value = words[at + 1];
    words.RemoveRange(at, 2);
    return value;
}
