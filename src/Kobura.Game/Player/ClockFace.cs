/*
 * Holds what a clock button shows at one moment: icon, tip and text.
 */
namespace Kobura.Game.Player;

public readonly record struct ClockFace(string Icon, string Tip, string Text = "");
