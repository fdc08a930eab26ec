namespace Kobura.Game.Cards;

/// <param name="Text">Text, which can contain colour tags.</param>
internal sealed record ChatLine(string Sender, string Text);
