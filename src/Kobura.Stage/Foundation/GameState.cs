using System.Collections;
using System.Reflection;
using Kobura.Engine;

namespace Kobura.Stage;

/// <summary>
/// The one game of this process: its world and the doors to the outside. All other global state lives in the static
/// holders marked with <see cref="GameStateHolderAttribute"/>; <see cref="Reset"/> gives all of them their start values.
/// </summary>
public static class GameState
{
    private static World? _world;
    private static PrivateStorage? _storage;
    private static IWebRequests? _web;

    /// <summary>False in tools and tests that use parts of the game without starting it.</summary>
    public static bool IsRunning => _storage is { IsOpen: true };

    public static World World => _world ?? throw new InvalidOperationException("No game runs");

    public static PrivateStorage Storage => _storage ?? throw new InvalidOperationException("No game runs");

    public static IWebRequests Web => _web ?? throw new InvalidOperationException("No game runs");

    /// <summary>The clock of the rooms, also of their server.</summary>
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

    /// <summary>Host of a server on another machine; empty for one on this.</summary>
    public static string ServerHost { get; private set; } = "";

    /// <summary>It is the server inside the game, which other machines can't reach.</summary>
    public static bool IsServerHere { get; set; }

    /// <summary>Name of the copy of data that the game's own server couldn't read; empty once the player has been told.</summary>
    public static string? AccountAside { get; set; }

    /// <summary>When the back-up was made from which the game's own server goes on; null if it began anew.</summary>
    public static DateTime? AccountOf { get; set; }

    /// <summary>True once the player has asked to end the game; the window closes then.</summary>
    public static bool HasEnded { get; private set; }

    /// <summary>Ends the game. Save first.</summary>
    public static void Quit() => HasEnded = true;

    /// <summary>Starts a fresh game in this process.</summary>
    public static void Reset(World world, PrivateStorage storage, IWebRequests web)
    {
        (_world, _storage, _web) = (world, storage, web);
        (ServerAddress, IsServerHere, Clock) = ("", false, TimeProvider.System);
        (AccountAside, AccountOf) = (null, null);
        HasEnded = false;
        foreach (var holder in GameCode.Marked<GameStateHolderAttribute>())
        {
            SetStartValues((Type)holder);
        }
    }

    /// <summary>Gives a holder its start values; called from each holder's static constructor.</summary>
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
