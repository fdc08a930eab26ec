namespace Kobura.Game.Cards;

/// <param name="Text">Can contain colour tags.</param>
internal sealed record ChatLine(string Sender, string Text);
