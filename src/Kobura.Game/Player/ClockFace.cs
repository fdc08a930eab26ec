namespace Kobura.Game.Player;

/// <summary>The icon and the texts of a <see cref="ClockButton"/>.</summary>
public readonly record struct ClockFace(string Icon, string Tip, string Text = "");
