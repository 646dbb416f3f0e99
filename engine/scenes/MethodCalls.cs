/*
 * Finds an instance method by name through reflection, from the target's own class up through its
 * bases, fits the argument to the parameter's type and invokes it.
 */
using System.Reflection;

namespace Quorel.Engine.Scenes;

/// <summary>Calls methods of components by their name, for clips, scripts and native messages.</summary>
public static class MethodCalls
{
    /// <summary>
    /// A null value records a failed search, so it isn't repeated.
    /// </summary>
    static readonly Dictionary<(Type Type, string Name), MethodInfo?> s_methods = [];

    /// <summary>Calls the method, with the argument if it takes one. False when there is no such method.</summary>
    public static bool Call(object target, string name, object? argument = null)
    {
        var key = (Type: target.GetType(), name);
        if (!s_methods.TryGetValue(key, out var method))
        {
            // Going up class by class lets a derived method win and also finds private methods of
            // base classes, which GetMethods on the derived type leaves out.
            for (var type = key.Type; type != null && method == null; type = type.BaseType)
                method = type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic
                    | BindingFlags.DeclaredOnly).FirstOrDefault(m => m.Name == name && m.GetParameters().Length <= 1);
            s_methods[key] = method;
        }
        if (method == null) return false;
        var parameters = method.GetParameters();
        object?[] arguments = [];
        if (parameters.Length == 1)
        {
            var type = parameters[0].ParameterType;
            // Enums come first because ChangeType throws for them; otherwise "1.5" for a float
            // becomes 1.5 in any locale.
            if (type.IsEnum && argument is int or string)
                argument = argument is string text ? Enum.Parse(type, text) : Enum.ToObject(type, argument);
            else if (argument is IConvertible && type != argument.GetType()
                && typeof(IConvertible).IsAssignableFrom(type))
                argument = Convert.ChangeType(argument, type, System.Globalization.CultureInfo.InvariantCulture);
            arguments = [argument];
        }
        // The method's own exception reaches the caller without a TargetInvocationException around
        // it.
        method.Invoke(target, BindingFlags.DoNotWrapExceptions, binder: null, arguments, culture: null);
        return true;
    }
}
