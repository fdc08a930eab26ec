using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>One stored thing as a list shows it.</summary>
/// <param name="Id">How its keeper finds it.</param>
/// <param name="Name">What the player called it.</param>
/// <param name="Picture">Read when it comes into view; null shows an icon.</param>
/// <param name="Caption">A quiet word about it, such as its date.</param>
public sealed record Slot(string Id, string Name, Lazy<Texture?>? Picture = null, string Caption = "");
