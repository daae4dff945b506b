namespace Tavoro.Benchmarks;

/// <summary>Marks a public static method without parameters that measures something and prints it.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class BenchmarkAttribute : Attribute;
