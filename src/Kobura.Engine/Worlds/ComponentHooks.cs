/*
 * Finds by reflection which repeated hooks a component type overrides and keeps the answer per
 * type, so that ComponentLists can enter a component only where it has something to run.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Kobura.Engine;

/// <summary>The repeated hooks that a component type overrides. The others are never called.</summary>
[Flags]
internal enum ComponentHooks
{
    None = 0,
    Frame = 1,
    Physics = 2,
    LateFrame = 4,
}

internal static class ComponentHooksOf
{
    private static readonly ConcurrentDictionary<Type, ComponentHooks> Known = new();

    public static ComponentHooks Type(Type type) => Known.GetOrAdd(type, static t =>
        (Overrides(t, nameof(Component.OnFrame)) ? ComponentHooks.Frame : 0)
        | (Overrides(t, nameof(Component.OnPhysicsStep)) ? ComponentHooks.Physics : 0)
        | (Overrides(t, nameof(Component.OnLateFrame)) ? ComponentHooks.LateFrame : 0));

    /// <summary>
    /// GetMethod returns the most derived version of the hook, so the declaring type is Component
    /// only if no subclass overrides it.
    /// </summary>
    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [typeof(float)])!
            .DeclaringType != typeof(Component);
}
