/*
 * Wraps a reflected method and one of its marks, so that the catalog can file it by the types in
 * its signature and run it through one uniform call. Answer reads a request's payload as the type
 * of the second parameter, then goes through Call.
 */
using System.Reflection;

namespace Tavoro.Server;

/// <summary>A marked method: static, taking whom it works on and at most one argument.</summary>
sealed class FeatureMethod
{
    readonly MethodInvoker invoker;

    public FeatureMethod(MethodInfo method, FeatureAttribute mark)
    {
        var parameters = method.GetParameters();
        Name = $"{method.DeclaringType!.Name}.{method.Name}";
        if (!method.IsStatic || parameters.Length > 2)
            throw new InvalidOperationException($"{Name} must be static, with two parameters at most.");

        Mark = mark;
        Owner = parameters.ElementAtOrDefault(0)?.ParameterType;
        Argument = parameters.ElementAtOrDefault(1)?.ParameterType;
        Result = method.ReturnType;
        invoker = MethodInvoker.Create(method);
    }

    public string Name { get; }

    public FeatureAttribute Mark { get; }

    /// <summary>
    /// Null for a method without parameters, which passes the constructor but is refused by the
    /// catalog.
    /// </summary>
    public Type? Owner { get; }

    public Type? Argument { get; }

    public Type Result { get; }

    /// <summary>
    /// Drops the argument if the method takes none, because the invoker needs exactly as many as
    /// there are parameters. A void method gives null.
    /// </summary>
    public object? Call(object owner, object? argument = null) =>
        Argument is null ? invoker.Invoke(null, owner) : invoker.Invoke(null, owner, argument);

    /// <summary>Calls the method with the payload of a request.</summary>
    public object? Answer(object owner, Envelope request) => Call(owner, Argument is null ? null : request.Payload(Argument));
}
