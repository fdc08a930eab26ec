namespace Kobura.Game.Cards;

/// <summary>Something that was said at the table.</summary>
/// <param name="Sender">The computer or the referee.</param>
/// <param name="Text">May hold colours.</param>
internal sealed record ChatLine(string Sender, string Text);
