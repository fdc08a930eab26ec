namespace Kobura.Game.Player;

/// <summary>How a <see cref="ClockButton"/> looks.</summary>
public readonly record struct ClockFace(string Icon, string Tip, string Text = "");
