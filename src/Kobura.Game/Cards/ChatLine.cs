namespace Kobura.Game.Cards;

/// <summary>A line of chat at the card table.</summary>
/// <param name="Text">Text, which can contain colour tags.</param>
internal sealed record ChatLine(string Sender, string Text);
