using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Resources.Building;

/// <summary>A box that nobody can walk through.</summary>
public readonly record struct Solid(Vector3 Center, Vector3 Size, Quaternion Turn);

/// <summary>A place to sit: the middle of the seat, and where one looks.</summary>
public readonly record struct SeatSpot(Vector3 Position, float Yaw);

/// <summary>A place from which light falls.</summary>
public readonly record struct LampSpot(Vector3 Position, Color Color, float Range, float Strength, bool NightOnly);

/// <summary>Something that stays an object of its own, such as a tree or a door.</summary>
public readonly record struct ThingSpot(string Template, Vector3 Position, float Yaw, float Scale, string? Name);
