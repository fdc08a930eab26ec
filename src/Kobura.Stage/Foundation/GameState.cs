using System.Collections;
using System.Reflection;
using Kobura.Engine;

namespace Kobura.Stage;

/// <summary>
/// The one game of this process: its world, storage and server. <see cref="Reset"/> also gives the classes marked with <see
/// cref="GameStateHolderAttribute"/> their start values.
/// </summary>
public static class GameState
{
    private static World? _world;
    private static PrivateStorage? _storage;
    private static IWebRequests? _web;

    /// <summary>Tools and tests can use parts of the game without starting it.</summary>
    public static bool IsRunning => _storage is { IsOpen: true };

    public static World World => _world ?? throw new InvalidOperationException("No game runs");

    public static PrivateStorage Storage => _storage ?? throw new InvalidOperationException("No game runs");

    public static IWebRequests Web => _web ?? throw new InvalidOperationException("No game runs");

    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>Scheme, host and port of the server, without a slash at the end; empty until one is known.</summary>
    public static string ServerAddress
    {
        get;
        set
        {
            field = value;
            ServerHost = Uri.TryCreate(value, UriKind.Absolute, out var address) && !address.IsLoopback ? address.IdnHost : "";
        }
    } = "";

    /// <summary>Host of the server; empty if the server runs on this machine or none is known yet.</summary>
    public static string ServerHost { get; private set; } = "";

    /// <summary>Whether the server runs inside a game on this machine. Other machines can't reach it.</summary>
    public static bool IsServerHere { get; set; }

    /// <summary>The name under which the own server's unreadable data is kept; null if there is none or the player has been told.</summary>
    public static string? UnreadableDataName { get; set; }

    public static DateTime? RestoredBackupTime { get; set; }

    public static bool HasEnded { get; private set; }

    /// <summary>Ends the game. Save first.</summary>
    public static void Quit() => HasEnded = true;

    public static void Reset(World world, PrivateStorage storage, IWebRequests web)
    {
        (_world, _storage, _web) = (world, storage, web);
        (ServerAddress, IsServerHere, Clock) = ("", false, TimeProvider.System);
        (UnreadableDataName, RestoredBackupTime) = (null, null);
        HasEnded = false;
        foreach (var holder in GameCode.Marked<GameStateHolderAttribute>())
        {
            SetStartValues((Type)holder);
        }
    }

    internal static void SetStartValues(Type holder)
    {
        const BindingFlags All = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var field in holder.GetFields(All))
        {
            if (!field.IsLiteral && !field.IsInitOnly)
            {
                field.SetValue(null, Empty(field.FieldType));
            }
        }

        holder.GetMethod("StartValues", All, [])?.Invoke(null, null);
    }

    private static object? Empty(Type type) =>
        type == typeof(string) ? ""
        : type.IsValueType ? Activator.CreateInstance(type)
        : typeof(ICollection).IsAssignableFrom(type) && !type.IsArray ? Activator.CreateInstance(type)
        : null;
}
