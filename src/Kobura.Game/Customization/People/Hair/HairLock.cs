namespace Kobura.Game.Customization.People;

/// <summary>One lock at the edge of the hair shell.</summary>
/// <param name="From">Where it begins around the head.</param>
/// <param name="To">Where it ends.</param>
/// <param name="Tip">Height of its tip.</param>
/// <param name="Root">Height at which it parts from its neighbours.</param>
/// <param name="Lean">How far its tip swings around the head.</param>
/// <param name="Peak">Where its tip lies between both ends, from -1 to 1.</param>
internal readonly record struct HairLock(float From, float To, float Tip, float Root, float Lean, float Peak);
