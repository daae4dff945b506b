/*
 * Finds the benchmarks by reflection, turns each into a delegate, and runs them one after another
 * in ordinal order of their names; an exception from one ends the whole run.
 */
using System.Reflection;
using Tavoro.Benchmarks;

// Runs every benchmark, or those whose "Class.Method" contains one of the arguments.
var chosen = typeof(Measure).Assembly.GetTypes()
    .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Static))
    .Where(method => method.IsDefined(typeof(BenchmarkAttribute)))
    .Select(method => (Name: $"{method.DeclaringType!.Name}.{method.Name}", Run: method.CreateDelegate<Action>()))
    .Where(benchmark => args.Length == 0 || args.Any(word => benchmark.Name.Contains(word, StringComparison.OrdinalIgnoreCase)))
    .OrderBy(benchmark => benchmark.Name, StringComparer.Ordinal)
    .ToList();

foreach (var (name, run) in chosen)
{
    Console.WriteLine(name);
    run();
}

if (chosen.Count == 0) Console.Error.WriteLine("no such benchmark");
// Exit code 1 tells a calling script that the arguments matched nothing.
return chosen.Count == 0 ? 1 : 0;
